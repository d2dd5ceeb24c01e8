#pragma once
#include <optional>

#include "game/data/UserData.h"

/// Remembers a battle on this device, in case the player doesn't see its end because the connection or the program ends before.
struct UnseenBattle {
  std::string playerId;
  int wins = 0, loses = 0;  // before the battle

  /// Call this when a battle begins.
  static void Begin(const UserData& player);
  /// Call this when the player has seen the battle's end.
  static void Forget();
  /// Gives whether the player has won, but only once. Empty if the battle isn't decided, or if there is nothing to tell.
  static std::optional<bool> TakeResult(const UserData& player);
  DESCRIBE(UnseenBattle, Nothing, FIELDS(playerId, wins, loses))
};
