#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/objects/TemplateReader.h"

/// Reads the members of an entry such as `clip`. Each name has a function that takes the text and gives what is wrong with it, or
/// nothing. Members without a function are mistakes.
using MemberReaders = std::map<std::string, std::function<std::string(std::string_view text)>>;
void ReadMembers(const TemplateLine& line, TemplateReader& reader, const MemberReaders& members);
