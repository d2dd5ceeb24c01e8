#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/objects/TemplateReader.h"

/// For those who read entries, as `clip`: each member of the line by its name. The function gives what is wrong; other
/// members are mistakes.
using MemberReaders = std::map<std::string, std::function<std::string(std::string_view text)>>;
void ReadMembers(const TemplateLine& line, TemplateReader& reader, const MemberReaders& members);
