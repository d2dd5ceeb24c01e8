#pragma once

/// Registers the menu's sample screens, and the classes that content/scenes needs.
void RegisterTestScenes();
