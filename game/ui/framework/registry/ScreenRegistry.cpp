#include "game/ui/framework/registry/ScreenRegistry.h"

#include <algorithm>
#include <map>

#include "engine/base/Find.h"
#include "game/ui/framework/screens/Screen.h"

namespace {
std::map<std::string, ScreenSamples::Fill, std::less<>>& Samples() {
  static std::map<std::string, ScreenSamples::Fill, std::less<>> samples;
  return samples;
}
}  // namespace

ScreenSamples::ScreenSamples(std::initializer_list<std::pair<std::string, Fill>> samples) {
  for (auto& [address, fill] : samples) Samples()[address] = fill;
}

void FillSample(std::string_view address, SampleData& data) {
  if (auto sample = Samples().find(address); sample != Samples().end()) sample->second(data);
}

std::vector<RegisteredScreen>& RegisteredScreens() {
  static std::vector<RegisteredScreen> screens;
  return screens;
}

std::vector<std::string> TopScreens() {
  std::vector<std::string> addresses;
  for (const RegisteredScreen& screen : RegisteredScreens())
    if (screen.isTop) addresses.push_back(screen.address);
  return addresses;
}

void AddScreen(RegisteredScreen screen) {
  std::erase_if(RegisteredScreens(), [&](const RegisteredScreen& earlier) { return earlier.address == screen.address; });
  RegisteredScreens().push_back(std::move(screen));
}

const RegisteredScreen* FindScreen(std::string_view address) {
  return FindIn(RegisteredScreens(), address, &RegisteredScreen::address);
}

std::string UnopenedScreens(const std::vector<std::string>& others) {
  std::string names;
  for (const RegisteredScreen& screen : RegisteredScreens())
    if (!screen.wasOpened && !std::ranges::count(others, screen.address)) names += " " + screen.address;
  return names.empty() ? "" : "nobody opened" + names;
}

std::vector<std::string> RegisteredScreen::Unset(Object& screen) const {
  std::vector<std::string> names;
  const ClassInfo& own = *classes.front();
  if (std::ranges::none_of(screen.Components(), [&](Component* component) { return own.servesFor(*component); }))
    names.push_back(own.name + " itself");
  for (const ClassInfo* info : classes)
    for (Component* component : screen.AllBelow<Component>(true)) {
      if (!info->servesFor(*component)) continue;
      for (const ClassField& field : info->fields)
        if (field.type->isUnset && *field.holder != typeid(Screen) && field.type->isUnset(field.In(*component)))
          names.push_back(info->name + "." + std::string(field.name));
    }
  return names;
}
