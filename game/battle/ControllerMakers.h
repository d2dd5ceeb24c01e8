#pragma once
#include <map>
#include <string_view>

#include "engine/base/Log.h"
#include "engine/base/Owner.h"

/// Makers of controllers by the class names that definitions use. No name stands for "Default".
template <class Base> using ControllerMakers = std::map<std::string_view, Owned<Base> (*)()>;

/// None, with that complaint in the log, for an unknown name.
template <class Base>
Owned<Base> MakeController(const ControllerMakers<Base>& makers, std::string_view className, std::string_view complaint) {
  auto maker = makers.find(className.empty() ? "Default" : className);
  if (maker != makers.end()) return maker->second();
  LogError("{}{}", complaint, className);
  return {};
}
