#pragma once
#include "engine/base/Json.h"
#include "engine/base/Math.h"

/// "#RRGGBBAA", each channel to the nearest of 0 to 255.
std::string ToText(const Colour& colour);

/// In JSON a colour is its text; "#rgb", "#rgba", "#rrggbb" and names are read too.
void ReadValue(JsonReader& reader, const Json& json, Colour& out);
Json WriteValue(const JsonChoices& choices, const Colour& in);
