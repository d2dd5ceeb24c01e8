#pragma once
#include "engine/base/Math.h"

class Input;

/// Tells the Input what people have done since the last call. Call this before each frame. While the program is in the
/// background, it doesn't return. False if somebody has closed the window.
bool ReadSystemEvents(Input& input);

/// Opens a phone's keyboard, and tells input methods where the text stands. `corner` is the text's lower left one.
void OpenKeyboard(Vec2 corner, Vec2 size);
void CloseKeyboard();
