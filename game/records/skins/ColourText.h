#pragma once
#include "game/records/TextValues.h"

/// "#RRGGBBAA", each channel to the nearest of 0 to 255.
std::string ToText(const Colour& colour);
inline Json WriteValue(const JsonChoices&, const Colour& in) { return ToText(in); }
