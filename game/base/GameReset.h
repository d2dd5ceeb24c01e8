#pragma once

/// Forgets everything that the game keeps for the whole run (settings, events, managers, services), as if a new process began.
/// This is for tests. What is stored on the device stays.
void ResetGame();

/// Adds a function that ResetGame() calls, as in: static const ForgetOnReset forgetShop(&Shop::Destroy);
struct ForgetOnReset {
  explicit ForgetOnReset(void (*forget)());
};
