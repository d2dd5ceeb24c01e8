#pragma once
#include <memory>
#include <vector>

#include "engine/animation/Clip.h"
#include "engine/objects/EntryMembers.h"

struct Machine;

std::shared_ptr<Clip> ReadClip(const std::vector<TemplateLine>& lines, TemplateReader& reader);
std::shared_ptr<Machine> ReadMachine(const std::vector<TemplateLine>& lines, TemplateReader& reader);
