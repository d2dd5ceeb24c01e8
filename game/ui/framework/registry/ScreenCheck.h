#pragma once
#include <string>
#include <vector>

/// What a player couldn't read of the texts that show now: cut off, larger than their room, or smaller than so many units.
std::vector<std::string> UnreadableTexts(float smallest = 36);
/// Makes every text that shows and isn't somebody's name 40 % longer, as translations are. Each once, until it changes.
void LengthenTexts();
/// Texts and controls that reach to where the display is covered.
std::vector<std::string> CoveredObjects();
/// What is too small for a thumb of all that reacts to it.
std::vector<std::string> SmallTargets();
/// Presses each control, without the click that would lead elsewhere, and gives those that aren't heard at once.
std::vector<std::string> SilentTargets();
