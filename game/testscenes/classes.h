#pragma once

/// Makes the sample screens of the menu, and the classes of content/scenes, known.
void RegisterTestScenes();
