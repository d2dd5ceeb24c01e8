#pragma once
// For the Name_screen.cpp beside a screen: heavy to compile.
#include "engine/objects/Classes.h"
#include "game/ui/framework/registry/ScreenRegistry.h"
#include "game/ui/framework/screens/Screen.h"

/// Collects the references of all components of that class that are not set. Those of engine/ and of Screen may stay open.
template <class C> void AddUnset(Object& tree, std::vector<std::string>& names) {
  for (C* component : tree.AllBelow<C>(true))
    EachField<C>([&]<class Holder, class T>(const char* name, T Holder::*member) {
      if constexpr (isRef<T> && !std::is_same_v<Holder, Screen>)
        if (!(component->*member)) names.push_back(std::string(C::className) + "." + name);
    });
}

/// The one line for a new screen: its class, the classes of its parts, its address and its sample data. Takes the place of
/// an earlier one with that address.
///   RegisterScreen<UIFriendsScreen, FriendRow>("FriendsScreen", SampleFriends);
template <class S, class... Parts>
requires std::derived_from<S, Screen>
void RegisterScreen(std::string address, std::function<void(SampleData&)> sample = {}) {
  RegisterClasses<S, Parts...>();
  auto unset = [](Object& screen) {
    std::vector<std::string> names;
    if (!screen.Get<S>()) names.push_back(std::string(S::className) + " itself");
    AddUnset<S>(screen, names);
    (AddUnset<Parts>(screen, names), ...);
    return names;
  };
  std::erase_if(RegisteredScreens(), [&](const RegisteredScreen& screen) { return screen.address == address; });
  RegisteredScreens().push_back({std::move(address), std::move(sample), unset});
}
