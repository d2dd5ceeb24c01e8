#pragma once
#include "game/data/BackendResults.h"
#include "game/data/UserData.h"

/// Has an invented player and a chest's contents, to try the window in which chests open.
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
