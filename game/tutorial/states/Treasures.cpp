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
  Task<Ref<IScreen>> home = HomeScreen();
  Ref<IScreen> screen = co_await home;
  if (!Chest()) LogError("Tutorial - Couldn't find the tutorial chest");
  Unlock().Forget();
  Ref<Object> slot = screen->GetComponentReference<UIChestSlot>("BoxSlot_1")->object;
  if (text.empty()) utils().ShowTutorialHint("PleaseOpenChest", *slot);
  auto isReady = [this] { return Chest() && Chest()->GetCurrentState() == ContainerState::Unlocked; };
  do {  // it stays shut when the backend refuses
    Routine opened = GuideTo(slot, isReady, Next(GameEvents().OnRewardsWindowEndedEvent));
    co_await opened;
  } while (Chest());
  utils().HideTutorialHint();
  ContinueToNextStep();
}

/// Asked again for as long as the line is bad.
Routine Tutorial_WaitingForChest::Unlock() {
  while (Chest() && Chest()->GetCurrentState() == ContainerState::Locked) {
    Task<OpenChestReply> unlocking = m_openChestService->StartUnlockingChestAsync(Chest());
    co_await unlocking;
    Wait pause = RealSeconds(3);
    co_await pause;
  }
}

Routine Tutorial_WaitingForEgg::Play() {
  Task<Ref<IScreen>> home = HomeScreen();
  Ref<IScreen> screen = co_await home;
  Ref<UIEggSlot> slot = screen->GetComponentReference<UIEggSlot>("EggSlot");
  if (text.empty()) utils().ShowTutorialHint("PleaseOpenEgg", *slot->object);
  auto isReady = [slot] { return slot->EggData() && slot->EggData()->GetCurrentState() == ContainerState::Unlocked; };
  std::string egg = slot->EggData() ? slot->EggData()->ItemInstanceId : "";
  do {
    Routine opened = GuideTo(slot->object, isReady, Next(GameEvents().OnEggWindowEndedEvent));
    co_await opened;
  } while (std::ranges::count(m_userData->Eggs, egg, [](auto& owned) { return owned->ItemInstanceId; }) > 0);
  utils().HideTutorialHint();
  ContinueToNextStep();
}

Routine GoToWardrobe::Play() {
  Task<Ref<IScreen>> home = HomeScreen();
  Ref<IScreen> screen = co_await home;
  Ref<Object> way = screen->GetGameObjectReference("WardrobeButton");
  way->Get<Button>()->SetInteractable(true);
  Routine clicked = WaitUntilPlayerClicksButton(way);
  co_await clicked;
  ContinueToNextStep();
}

Routine EquipHat::Play() {
  Task<Ref<IScreen>> coming = Arrival("WardrobeScreen");
  Ref<IScreen> wardrobe = co_await coming;
  if (!wardrobe) co_return CancelProposal();
  Ref<Object> pieces = wardrobe->GetGameObjectReference("ContentPanel"), hat;
  Wait filled = Until([&] {
    for (Button* piece : pieces->AllBelow<Button>())
      if (!hat && piece->interactable()) hat = piece->object;
    return bool(hat);
  });
  co_await filled;
  Routine clicked = WaitUntilPlayerClicksButton(hat);
  co_await clicked;
  ContinueToNextStep();
}
