#include "game/services/chests/OpenEggService.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/base/DataKeys.h"
#include "game/base/DateTimeHelper.h"

Task<IOpenEggService::Result> OpenEggService::StartUnlockingEgg(std::shared_ptr<const EggData> egg) {
  return Use({egg->ItemInstanceId, false, "unlock"}, 0);
}
Task<IOpenEggService::Result> OpenEggService::AccelerateLockedEgg(std::shared_ptr<const EggData> egg) {
  return Use({egg->ItemInstanceId, true, "open"}, egg->CalculateAcceleratePrice());
}
Task<IOpenEggService::Result> OpenEggService::OpenUnlockedEgg(std::shared_ptr<const EggData> egg) {
  return Use({egg->ItemInstanceId, false, "open"}, 0);
}

Task<IOpenEggService::Result> OpenEggService::Use(UseContainerRequest request, int price) {
  LogInfo("[OpenEgg] opening egg");
  std::string id = request.ItemInstanceId;
  OpenChestResultCode wanted = request.action == "open" ? OpenChestResultCode::OPENED : OpenChestResultCode::NOW_UNLOCKING;
  auto result = std::make_shared<OpenEggResult>();
  auto asked = Pay(m_onlineService->ExecuteScript("UseContainer", Claimed(WriteJson(request))), [=, this](const Json& answer) {
    ReadJson(answer, *result).ThrowIfAny();
    if (!result->success || result->resultCode != wanted) {
      LogInfo("Egg {} stays as it is: {} {}", id, NameOf(result->resultCode), result->message);
      result->excuse = ExcuseFor(std::exchange(result->success, false), result->resultCode);
      return false;
    }
    if (wanted == OpenChestResultCode::NOW_UNLOCKING) return ApplyUnlocking(id), true;
    m_userData->Charge(PlayfabKeys::CURRENCY_NAME_GEMS, result->GemsPaid.value_or(price));
    return ApplyOpening(id, *result);
  });
  OnlineAnswer<Json> answer = co_await asked;
  if (!answer) {
    LogError("Error opening egg: {}", answer.message);
    result->success = false;
  }
  co_return result;
}

void OpenEggService::ApplyUnlocking(const std::string& itemInstanceId) {
  auto egg = std::ranges::find(m_userData->Eggs, itemInstanceId, [](auto& own) { return own->ItemInstanceId; });
  if (egg != m_userData->Eggs.end() && (*egg)->EggDef) {
    (*egg)->StartUnlockingTimestamp = DateTimeHelper::UtcNow();
    TimeSpan unlockTime = TimeSpan::Seconds((*egg)->EggDef->unlockTimeInSeconds);
    m_pushNotificationService->AddEggNotification(Clock().LocalNow() + unlockTime);
  } else {
    LogError("eggDef not found for egg with ItemInstanceId: {}", itemInstanceId);
  }
  m_userData->SetEggUnlocking();
}

/// False if the egg is unknown: it was won on another device.
bool OpenEggService::StartNextEgg(const std::string& itemInstanceId) {
  auto egg = std::ranges::find(m_userData->Eggs, itemInstanceId, [](auto& own) { return own->ItemInstanceId; });
  if (egg == m_userData->Eggs.end()) {
    LogError("[OpenEgg] - cloudscript has set {} to open, but its not in our inventory", itemInstanceId);
    return false;
  }
  if (!(*egg)->HasStarted()) (*egg)->StartUnlockingTimestamp = DateTimeHelper::UtcNow();
  return true;
}

/// Throws if the monster is unknown. False if the player has more than this device knows.
bool OpenEggService::ApplyOpening(const std::string& itemInstanceId, const OpenEggResult& result) {
  std::shared_ptr<MonsterData> monster = m_userDataParseService->ParseMonsterItem(result.Monster.value(), {});
  if (!monster) throw std::runtime_error("what hatched is unknown");
  std::erase_if(m_userData->Eggs, [&](auto& egg) { return egg->ItemInstanceId == itemInstanceId; });
  m_pushNotificationService->CancelEggNotification();
  bool isAllKnown = result.nextEgg.empty() || StartNextEgg(result.nextEgg);
  std::ranges::stable_sort(m_userData->Eggs, {}, [](auto& egg) { return egg->ObtainedTimestamp; });
  m_userData->SetEggUnlocking();
  if (!m_userData->HasItem(monster->monsterUID)) m_userData->MonsterPool.push_back(std::move(monster));
  m_userData->OnUpdatePlayerData();
  m_userData->SaveTeams();
  return isAllKnown;
}
