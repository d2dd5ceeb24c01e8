#pragma once
// For the classes.cpp of folders with screens: heavy to compile.
#include "engine/objects/Classes.h"
#include "game/ui/framework/registry/ScreenRegistry.h"
#include "game/ui/framework/screens/Screen.h"

/// Collects the references of one component that are not set. Those of engine/ and of Screen itself may stay open.
template <class C> void AddUnset(C& component, std::vector<std::string>& names) {
  EachField<C>([&]<class Holder, class T>(const char* name, T Holder::*member) {
    if constexpr (isRef<T> && !std::is_same_v<Holder, Screen>)
      if (!(component.*member)) names.push_back(std::string(C::className) + "." + name);
  });
}

/// The one line for a new screen: its class, the classes of its parts, its address and its sample data.
///   RegisterScreen<UIFriendsScreen, FriendRow>("FriendsScreen", SampleFriends);
template <class S, class... Parts>
requires std::derived_from<S, Screen>
void RegisterScreen(std::string address, std::function<void(SampleData&)> sample = {}) {
  RegisterClasses<S, Parts...>();
  if (FindScreen(address)) return;  // another test of this program did
  auto unset = [](Object& screen) {
    std::vector<std::string> names;
    AddUnset(*screen.Get<S>(), names);
    auto addParts = [&]<class P>(std::type_identity<P>) {
      for (P* part : screen.AllBelow<P>(true)) AddUnset(*part, names);
    };
    (addParts(std::type_identity<Parts>{}), ...);
    return names;
  };
  RegisteredScreens().push_back({std::move(address), std::move(sample), unset});
}
