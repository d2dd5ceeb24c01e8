#pragma once
#include "engine/base/Math.h"

class Input;

/// Hands over what people did since the last call: fingers, mouse, keys, typed text. Call it before each frame.
/// Returns when the program is in the foreground; false once a person has closed the window.
bool ReadSystemEvents(Input& input);

/// Opens the screen's keyboard, if there is one, and tells input methods where the text stands; `corner` is its lower left.
void OpenKeyboard(Vec2 corner, Vec2 size);
void CloseKeyboard();
