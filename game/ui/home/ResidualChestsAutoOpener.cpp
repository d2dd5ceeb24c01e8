#include "game/ui/home/ResidualChestsAutoOpener.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Threads.h"

std::vector<std::string> ResidualChestsAutoOpener::ResidualChests() const {
  std::vector<std::string> chests;
  for (auto& chest : m_userData->Chests) {
    using enum ChestType;
    bool isBought = chest->Type == Shop || chest->Type == Shop_Mega || chest->Type == rotationFree || chest->Type == rotationPaid;
    if (isBought && m_userData->MayOpenByItself(chest->ItemInstanceId)) chests.push_back(chest->ItemInstanceId);
  }
  for (const PlayerInboxMessage& message : m_userData->MessageInbox) {
    SeasonEndRewardMessage reward;
    if (message.Type != PlayerInboxMessageTypes::SEASON_END_REWARD || !ReadJson(message.Data, reward).Empty()) continue;
    std::erase(chests, reward.ItemInstanceID);
  }
  return chests;
}

Task<> ResidualChestsAutoOpener::AutoOpenAllResidualChests(Ref<Object> instigator) {
  return OpenChests(ResidualChests(), instigator);
}

Task<> ResidualChestsAutoOpener::OpenChests(std::vector<std::string> itemInstanceIds, Ref<Object> instigator) {
  for (const std::string& id : itemInstanceIds) {
    std::shared_ptr<ChestData> chest = m_userData->FindChest(id);
    if (!chest) {
      LogWarning("There is no chest {} to be opened", id);
      continue;
    }
    Completion<> closed;
    m_uiFacade->OpenChestRewardWindow(
        chest, {}, instigator, [closed](bool) { closed.Set(); }, false);
    co_await closed.task();
  }
  m_rewardEventQueue->ProcessPendingPlayerDataEvents();
}
