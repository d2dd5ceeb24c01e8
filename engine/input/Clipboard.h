#pragma once
#include <string>

/// The system's clipboard; one of our own while there is no window.
std::string ClipboardText();
void SetClipboardText(const std::string& text);
