#pragma once

/// Forgets what the game keeps for the whole run (settings, events, managers, services), as if a new process began. For tests;
/// what is stored on the device stays.
void ResetGame();

/// How one thing is forgotten stands beside it: static const ForgetOnReset forgetShop(&Shop::Destroy);
struct ForgetOnReset {
  explicit ForgetOnReset(void (*forget)());
};
