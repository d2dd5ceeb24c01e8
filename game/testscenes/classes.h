#pragma once

/// Makes the sample screens of the menu known.
void RegisterTestScenes();
