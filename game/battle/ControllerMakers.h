#pragma once
#include <map>
#include <string_view>

#include "engine/base/Log.h"
#include "engine/base/Owner.h"
#include "game/records/tables/ControllerClasses.h"

/// Makes controllers of one class, and names the parameters that it reads from definitions, with blanks between.
template <class Base> struct ControllerMaker {
  using Make = Owned<Base> (*)();
  ControllerMaker() = default;
  ControllerMaker(Make maker, std::string_view parameters = {}) : make(maker), params(parameters) {}
  Make make = nullptr;
  std::string_view params;
};

/// By the class names that definitions use. No name stands for "Default".
template <class Base> using ControllerMakers = std::map<std::string_view, ControllerMaker<Base>>;

/// None, with that complaint in the log, for an unknown name.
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
