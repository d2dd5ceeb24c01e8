#include "localworld/lessons/Lessons.h"

#include "engine/testing/Testing.h"
#include "game/base/DataKeys.h"
#include "localworld/TestWorld.h"
#include "localworld/chests/LocalChests.h"

namespace {
struct LessonsTest : testing::Test {
  TestWorld world;
  LocalBackend& backend = world->backend;
  LocalPlayer& player = backend.players.Create();

  void Begin(TutorialStep step) { player.SetReadOnlyData(TUTORIAL_STEP_KEY, std::string(NameOf(step))); }
  std::string Step() { return player.ReadOnlyData(TUTORIAL_STEP_KEY); }
};
}  // namespace

TEST_F(LessonsTest, AStepEndsByItsOwnDeedAlone) {
  using enum TutorialStep;
  Begin(BATTLE_ATTACK);
  for (Deed other : {Deed::Starter, Deed::Trainer, Deed::LevelUp}) ApplyDeed(backend, player, other);
  ApplyDeed(backend, player, Deed::Container, "Chest_2");
  EXPECT_EQ(Step(), "BATTLE_ATTACK");
  EXPECT_EQ(ApplyDeed(backend, player, Deed::Battle)->ItemId, "Chest_2");
  ApplyDeed(backend, player, Deed::Battle);
  ApplyDeed(backend, player, Deed::Container, "Chest_10");
  EXPECT_EQ(Step(), "OPEN_CHEST_1") << "that was another chest";
  ApplyDeed(backend, player, Deed::Container, "Chest_2");
  EXPECT_EQ(Step(), "LEVEL_UP");
  Begin(OPEN_EGG_4);
  ApplyDeed(backend, player, Deed::Container, "Egg_3");
  EXPECT_EQ(Step(), "DONE");
  EXPECT_FALSE(ApplyDeed(backend, player, Deed::Battle));
}

TEST_F(LessonsTest, WhatAStepWaitsForIsThereAndComesFirst) {
  Begin(TutorialStep::OPEN_EGG_2);
  backend.Grant(player, "Egg_8");
  ContainerTimers(player, UNLOCKING_EGGS_KEY).Start(player.inventory[0].ItemInstanceId);
  for (int login = 0; login < 2; login++) backend.LogIn(player, Json(), false);
  ASSERT_EQ(player.inventory.size(), 2u);
  EXPECT_EQ(player.inventory[0].ItemId, "Egg_1");
  std::vector<UnlockingContainerData> timers = ContainerTimers(player, UNLOCKING_EGGS_KEY).All();
  ASSERT_EQ(timers.size(), 1u);
  EXPECT_EQ(timers[0].containerItemInstanceId, player.inventory[0].ItemInstanceId);
}
