#include "game/data/UnseenBattle.h"

#include "engine/device/Prefs.h"
#include "engine/testing/Testing.h"

TEST(UnseenBattle, IsToldOnce) {
  Prefs().RemoveAll();
  UserData player;
  player.PlayerId = "me";
  player.Wins = 3;
  EXPECT_EQ(UnseenBattle::TakeResult(player), std::nullopt) << "there was none";
  UnseenBattle::Begin(player);
  EXPECT_EQ(UnseenBattle::TakeResult(player), std::nullopt) << "it goes on";
  player.Wins++;
  EXPECT_EQ(UnseenBattle::TakeResult(player), true);
  EXPECT_EQ(UnseenBattle::TakeResult(player), std::nullopt);

  UnseenBattle::Begin(player);
  player.Loses++;
  UnseenBattle::Forget();
  EXPECT_EQ(UnseenBattle::TakeResult(player), std::nullopt) << "its end was seen";
  UnseenBattle::Begin(player);
  player.Loses++;
  player.PlayerId = "somebody else";
  EXPECT_EQ(UnseenBattle::TakeResult(player), std::nullopt);
  Prefs().RemoveAll();
}
