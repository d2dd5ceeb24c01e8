#pragma once
#include <string>
#include <string_view>

/// Text is UTF-8; ignoring case means A to Z.
bool Iequals(std::string_view a, std::string_view b);
