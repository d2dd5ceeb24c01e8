#pragma once
#include "game/records/TextValues.h"

/// Writes "#RRGGBBAA", with each channel rounded.
std::string ToText(const Colour& colour);
inline Json WriteValue(const JsonChoices&, const Colour& in) { return ToText(in); }
