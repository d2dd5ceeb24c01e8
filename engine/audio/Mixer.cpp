#include "engine/audio/Mixer.h"

#include <cmath>
#include <stdexcept>

#include "engine/assets/AssetStore.h"
#include "engine/objects/TemplateLines.h"

float MixerGroup::Gain() const {
  float own = decibels <= -80 ? 0 : std::pow(10.f, decibels / 20);
  return parent ? own * parent->Gain() : own;
}

Mixer::Mixer(std::string_view text) {
  std::vector<TemplateMistake> mistakes;
  std::vector<std::shared_ptr<MixerGroup>> open;  // for each depth the latest group
  for (const TemplateLine& line : ReadTemplateLines(text, mistakes)) {
    auto group = std::make_shared<MixerGroup>();
    open.resize(size_t(line.depth));
    if (line.depth > 0) group->parent = open.back();
    group->name = line.kind;
    group->path = group->parent ? group->parent->path + "/" + line.kind : line.kind;
    if (const TemplateMember* volume = line.Member("volume")) group->volume = volume->value;
    open.push_back(group);
    m_groups.push_back(std::move(group));
  }
  if (!mistakes.empty()) throw std::runtime_error(std::to_string(mistakes[0].line) + ": " + mistakes[0].text);
}

std::vector<std::shared_ptr<MixerGroup>> Mixer::Groups(std::string_view partOfPath) const {
  std::vector<std::shared_ptr<MixerGroup>> found;
  for (auto& group : m_groups)
    if (group->path.find(partOfPath) != std::string::npos) found.push_back(group);
  return found;
}

std::optional<float> Mixer::Volume(std::string_view name) const {
  for (auto& group : m_groups)
    if (group->volume == name) return group->decibels;
  return {};
}

bool Mixer::SetVolume(std::string_view name, float decibels) {
  for (auto& group : m_groups) {
    if (group->volume != name) continue;
    group->decibels = decibels;
    return true;
  }
  return false;
}

void RegisterMixerLoader() {
  Assets().AddSimpleLoader<Mixer, std::string>(
      {"mixer"}, [](const AssetFile& file) { return file.bytes; },
      [](std::string text) { return std::make_shared<Mixer>(text); });
}
