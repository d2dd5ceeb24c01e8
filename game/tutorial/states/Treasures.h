#pragma once
#include "game/contracts/IOpenChestService.h"
#include "game/tutorial/states/MenuStates.h"

/// Ends when this step's chest has been opened. When it is unlocked, the guide shows where it is. If the state has a text, she
/// does so at once, and otherwise only if the player hasn't found it.
class Tutorial_WaitingForChest : public MenuState {
  Routine Play() override;
  Routine Unlock();
  std::shared_ptr<ChestData> Chest() const;
  Ref<IOpenChestService> m_openChestService;
  std::string chest;  // the chest's name
  COMPONENT(Tutorial_WaitingForChest, MenuState, INJECTED(m_openChestService) FIELDS(chest))
};

/// Ends when this step's egg has hatched.
class Tutorial_WaitingForEgg : public MenuState {
  Routine Play() override;
  COMPONENT(Tutorial_WaitingForEgg, MenuState)
};

/// The player goes to the wardrobe, which has been closed until now.
class GoToWardrobe : public MenuState {
  Routine Play() override;
  COMPONENT(GoToWardrobe, MenuState)
};

/// The player puts on the first hat in the wardrobe.
class EquipHat : public MenuState {
  Routine Play() override;
  COMPONENT(EquipHat, MenuState)
};
