#pragma once

/// The game's own page in the phone's store.
void OpenStorePage();
