#include "game/services/RewardEventQueueFX.h"

#include "engine/objects/World.h"

namespace {
/// Gives the place of the menu's battle button.
Vec3 WayIntoBattle() {
  Object* button = TheWorld().Named("BattleButtonPanel", true);
  return button ? button->transform.position() : Vec3{};
}
}  // namespace

int RewardEventQueueFX::Pending(PlayerDataChangedEvent::DataType type) const {
  int amount = 0;
  for (const PlayerDataChangedEvent& event : m_pending)
    if (event.type == type) amount += event.changedAmount;
  return amount;
}

void RewardEventQueueFX::ProcessPendingPlayerDataEvents() {
  if (m_listener) m_listener->OnBeforeProcessing();
  Vec3 lastRewardPos{};
  std::vector<PlayerDataChangedEvent> waiting;  // effects that no processor can play yet
  while (!m_pending.empty()) {
    PlayerDataChangedEvent event = m_pending.back();
    m_pending.pop_back();
    if (event.changedAmount == 0) continue;
    Ref<IRewardFxProcessor> processor = m_processors[event.type];
    if (!processor) {
      waiting.push_back(event);
      continue;
    }
    if (event.fromBattle) event.position = WayIntoBattle();
    processor->Process(event);
    lastRewardPos = event.position;
  }
  m_pending.assign(waiting.rbegin(), waiting.rend());
  if (m_listener) m_listener->OnAfterProcessing(lastRewardPos);
  Text.clear();
}
