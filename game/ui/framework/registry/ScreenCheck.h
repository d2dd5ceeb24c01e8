#pragma once
#include <string>
#include <vector>

/// Lists visible texts that players can't read: those that are cut off, don't fit, or are smaller than `smallest` units.
std::vector<std::string> UnreadableTexts(float smallest = 36);
/// Lists pairs of visible texts that lie on top of each other.
std::vector<std::string> MixedTexts();
/// Makes all visible texts 40 % longer, as translations often are, but not players' names. Each text only grows once, until it
/// changes.
void LengthenTexts();
/// Lists texts and controls in areas where something covers the display, like a camera.
std::vector<std::string> CoveredObjects();
/// Lists controls that are too small for a thumb.
std::vector<std::string> SmallTargets();
/// Presses each control without clicking it, and lists those that make no sound at once.
std::vector<std::string> SilentTargets();
