#pragma once
#include <map>
#include <string_view>

#include "engine/base/Log.h"
#include "engine/base/Owner.h"
#include "game/records/tables/ControllerClasses.h"

/// Makes controllers of one class. `params` names the parameters that this class reads from definitions, separated by blanks.
template <class Base> struct ControllerMaker {
  using Make = Owned<Base> (*)();
  ControllerMaker() = default;
  ControllerMaker(Make maker, std::string_view parameters = {}) : make(maker), params(parameters) {}
  Make make = nullptr;
  std::string_view params;
};

/// All classes by the names that definitions use. An empty name in a definition means "Default".
template <class Base> using ControllerMakers = std::map<std::string_view, ControllerMaker<Base>>;

/// Null for an unknown name. Then the complaint is logged.
template <class Base>
Owned<Base> MakeController(const ControllerMakers<Base>& makers, std::string_view className, std::string_view complaint) {
  auto found = makers.find(className.empty() ? "Default" : className);
  if (found != makers.end()) return found->second.make();
  LogError("{}{}", complaint, className);
  return {};
}

template <class Base> std::vector<ControllerClass> ClassesOf(const ControllerMakers<Base>& makers) {
  std::vector<ControllerClass> classes;
  for (auto& [name, maker] : makers) classes.push_back({name, maker.params});
  return classes;
}
