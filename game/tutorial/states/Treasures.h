#pragma once
#include "game/contracts/IOpenChestService.h"
#include "game/tutorial/states/MenuStates.h"

/// Until the chest of this step has been opened. Once its lock is open the guide shows where it is: with a text at once, else
/// when the player hasn't found it.
class Tutorial_WaitingForChest : public MenuState {
  Routine Play() override;
  Routine Unlock();
  std::shared_ptr<ChestData> Chest() const;
  Ref<IOpenChestService> m_openChestService;
  std::string chest;  // its name
  COMPONENT(Tutorial_WaitingForChest, MenuState, INJECTED(m_openChestService) FIELDS(chest))
};

/// Until the egg of this step has hatched.
class Tutorial_WaitingForEgg : public MenuState {
  Routine Play() override;
  COMPONENT(Tutorial_WaitingForEgg, MenuState)
};

/// The player goes to the wardrobe, which has been closed until now.
class GoToWardrobe : public MenuState {
  Routine Play() override;
  COMPONENT(GoToWardrobe, MenuState)
};

/// There the first hat is put on.
class EquipHat : public MenuState {
  Routine Play() override;
  COMPONENT(EquipHat, MenuState)
};
