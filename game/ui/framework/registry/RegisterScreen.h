#pragma once
// For a part's classes.cpp: heavy to compile.
#include "engine/objects/Classes.h"
#include "game/ui/framework/registry/ScreenRegistry.h"
#include "game/ui/framework/screens/Screen.h"

/// The one line for a new popup, window or tab: its class, the classes of its parts, and its address.
///   RegisterScreen<UIAddFriendPopUp>("AddFriendPopup");
template <class S, class... Parts>
requires std::derived_from<S, Screen>
void RegisterScreen(std::string address) {
  AddScreen({std::move(address), false, {&RegisterClass<S>(), &RegisterClass<Parts>()...}});
}

/// The same for a full screen: the menu's root hosts it, so that "/FriendScreen" leads there.
///   RegisterTopScreen<UIFriendScreen, FriendRow>("FriendScreen");
template <class S, class... Parts>
requires std::derived_from<S, Screen>
void RegisterTopScreen(std::string address) {
  AddScreen({std::move(address), true, {&RegisterClass<S>(), &RegisterClass<Parts>()...}});
}
