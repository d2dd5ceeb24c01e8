#pragma once
// For the Name_screen.cpp beside a screen: heavy to compile.
#include "engine/objects/Classes.h"
#include "game/ui/framework/registry/ScreenRegistry.h"
#include "game/ui/framework/screens/Screen.h"

/// The one line for a new screen: its class, the classes of its parts, its address and its sample data. Takes the place of
/// an earlier one with that address.
///   RegisterScreen<UIFriendsScreen, FriendRow>("FriendsScreen", SampleFriends);
template <class S, class... Parts>
requires std::derived_from<S, Screen>
void RegisterScreen(std::string address, std::function<void(SampleData&)> sample = {}) {
  AddScreen({std::move(address), std::move(sample), {&RegisterClass<S>(), &RegisterClass<Parts>()...}});
}
