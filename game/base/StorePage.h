#pragma once

/// Opens the game's own page in the phone's store.
void OpenStorePage();
