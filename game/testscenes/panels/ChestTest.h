#pragma once
#include "game/data/BackendResults.h"
#include "game/data/UserData.h"

/// An invented player, and what a chest gives: for whoever tries the chests' window.
class ChestTest : public Component {
 public:
  Owned<UserData> fakeUserData;
  OpenChestResult fakeReward;
  void OnGameAsetsLoaded(bool) {}

 protected:
  void OnStart() override;

 private:
  Ref<Object> chestWindow;
  std::string chestTemplate = "chest_3";
  COMPONENT(ChestTest, Component, FIELDS(chestWindow, chestTemplate))
};
