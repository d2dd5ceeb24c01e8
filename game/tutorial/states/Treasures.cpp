#include "game/tutorial/states/Treasures.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/base/GameEvents.h"
#include "game/data/BackendResults.h"
#include "game/ui/home/slots/UIChestSlot.h"
#include "game/ui/home/slots/UIEggSlot.h"

std::shared_ptr<ChestData> Tutorial_WaitingForChest::Chest() const {
  auto found = std::ranges::find(m_userData->Chests, chest, &ChestData::Name);
  return found == m_userData->Chests.end() ? nullptr : *found;
}

Routine Tutorial_WaitingForChest::Play() {
  Ref<IScreen> screen = co_await HomeScreen();
  if (!Chest()) LogError("Tutorial - Couldn't find the tutorial chest");
  Unlock().Forget();
  Ref<Object> slot = screen->GetComponentReference<UIChestSlot>("BoxSlot_1")->object;
  if (text.empty()) utils().ShowTutorialHint("PleaseOpenChest", *slot);
  auto isReady = [this] { return Chest() && Chest()->GetCurrentState() == ContainerState::Unlocked; };
  do {  // the chest stays shut if the backend refuses to open it
    co_await GuideTo(slot, isReady, Next(GameEvents().OnRewardsWindowEndedEvent));
  } while (Chest());
  utils().HideTutorialHint();
  ContinueToNextStep();
}

/// Asks the backend again and again, as the connection may be bad.
Routine Tutorial_WaitingForChest::Unlock() {
  while (Chest() && Chest()->GetCurrentState() == ContainerState::Locked) {
    co_await m_openChestService->StartUnlockingChestAsync(Chest());
    co_await RealSeconds(3);
  }
}

Routine Tutorial_WaitingForEgg::Play() {
  Ref<IScreen> screen = co_await HomeScreen();
  Ref<UIEggSlot> slot = screen->GetComponentReference<UIEggSlot>("EggSlot");
  if (text.empty()) utils().ShowTutorialHint("PleaseOpenEgg", *slot->object);
  auto isReady = [slot] { return slot->EggData() && slot->EggData()->GetCurrentState() == ContainerState::Unlocked; };
  std::string egg = slot->EggData() ? slot->EggData()->ItemInstanceId : "";
  do {
    co_await GuideTo(slot->object, isReady, Next(GameEvents().OnEggWindowEndedEvent));
  } while (std::ranges::count(m_userData->Eggs, egg, [](auto& owned) { return owned->ItemInstanceId; }) > 0);
  utils().HideTutorialHint();
  ContinueToNextStep();
}

Routine GoToWardrobe::Play() {
  Ref<IScreen> screen = co_await HomeScreen();
  Ref<Object> way = screen->GetGameObjectReference("WardrobeButton");
  way->Get<Button>()->SetInteractable(true);
  co_await WaitUntilPlayerClicksButton(way);
  ContinueToNextStep();
}

Routine EquipHat::Play() {
  Ref<IScreen> wardrobe = co_await Arrival("WardrobeScreen");
  if (!wardrobe) co_return CancelProposal();
  Ref<Object> pieces = wardrobe->GetGameObjectReference("ContentPanel"), hat;
  co_await Until([&] {
    for (Button* piece : pieces->AllBelow<Button>())
      if (!hat && piece->interactable()) hat = piece->object;
    return bool(hat);
  });
  co_await WaitUntilPlayerClicksButton(hat);
  ContinueToNextStep();
}
