#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Clip.h"
#include "engine/objects/TemplateReader.h"

struct Machine;

std::shared_ptr<Clip> ReadClip(const std::vector<TemplateLine>& lines, TemplateReader& reader);
std::shared_ptr<Machine> ReadMachine(const std::vector<TemplateLine>& lines, TemplateReader& reader);

/// Each member of the line by its name; the function gives what is wrong. Others are mistakes.
using MemberReaders = std::map<std::string, std::function<std::string(std::string_view text)>>;
void ReadMembers(const TemplateLine& line, TemplateReader& reader, const MemberReaders& members);
