#pragma once
#include <string>

/// The text in the system's clipboard. Without a window the game has one of its own.
std::string ClipboardText();
void SetClipboardText(const std::string& text);
