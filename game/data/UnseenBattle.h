#pragma once
#include <optional>

#include "game/data/UserData.h"

/// A battle whose end the player may miss, because the line breaks or the program ends before. Kept on this device.
struct UnseenBattle {
  std::string playerId;
  int wins = 0, loses = 0;  // before it

  /// The player goes into a battle.
  static void Begin(const UserData& player);
  /// Its end has been seen.
  static void Forget();
  /// Whether it was won; told once. None while it isn't decided, and when nothing depended on it.
  static std::optional<bool> TakeResult(const UserData& player);
  DESCRIBE(UnseenBattle, Nothing, FIELDS(playerId, wins, loses))
};
