#pragma once
// Only include this in the classes.cpp of a part of the menu, as it takes long to compile.
#include "engine/objects/Classes.h"
#include "game/ui/framework/registry/ScreenRegistry.h"
#include "game/ui/framework/screens/Screen.h"

/// Registers a popup, window or tab: its class, the classes of its parts, and its address.
///   RegisterScreen<UIAddFriendPopUp>("AddFriendPopup");
template <class S, class... Parts>
requires std::derived_from<S, Screen>
void RegisterScreen(std::string address) {
  AddScreen({std::move(address), false, {&RegisterClass<S>(), &RegisterClass<Parts>()...}});
}

/// Registers a full screen. It opens in the menu's root, by a path like "/FriendScreen".
///   RegisterTopScreen<UIFriendScreen, FriendRow>("FriendScreen");
template <class S, class... Parts>
requires std::derived_from<S, Screen>
void RegisterTopScreen(std::string address) {
  AddScreen({std::move(address), true, {&RegisterClass<S>(), &RegisterClass<Parts>()...}});
}
