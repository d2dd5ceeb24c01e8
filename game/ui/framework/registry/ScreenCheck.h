#pragma once
#include <string>
#include <vector>

/// What a player couldn't read of the texts that show now: cut off, larger than their room, or too small for a phone.
std::vector<std::string> UnreadableTexts();
/// What is too small for a thumb of all that reacts to it.
std::vector<std::string> SmallTargets();
