#include "game/ui/home/HomeScreen/KoFxProcessor.h"

#include "game/ui/common/counters/RewardFlight.h"

void KoFxProcessor::Process(const PlayerDataChangedEvent& event) {
  Ref<UIDailyChestPanel> panel = object->Get<UIDailyChestPanel>();
  int before = event.prevValue, amount = event.changedAmount;
  panel->UpdateValues(before);
  Object& icon = panel->KoIcon();
  FlyReward(*object, m_particlesPrefab, icon.Get<Image>()->sprite(), amount, event.position, MiddleOf(icon),
            [panel, before, amount] { panel->AddKOs(before, amount); });
}
