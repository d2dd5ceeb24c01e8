#include "game/services/chests/OpenEggService.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/base/DateTimeHelper.h"

Task<IOpenEggService::Result> OpenEggService::AccelerateLockedEgg(std::shared_ptr<const EggData> egg) {
  return Open({egg->ItemInstanceId, true, "open"}, egg->CalculateAcceleratePrice());
}
Task<IOpenEggService::Result> OpenEggService::OpenUnlockedEgg(std::shared_ptr<const EggData> egg) {
  return Open({egg->ItemInstanceId, false, "open"}, 0);
}

Task<IOpenEggService::Result> OpenEggService::StartUnlockingEgg(std::shared_ptr<const EggData> egg) {
  std::string id = egg->ItemInstanceId;
  Task<OpenEggResult> asked = Use({id, false, "unlock"}, OpenChestResultCode::NOW_UNLOCKING);
  OpenEggResult result = co_await asked;
  if (result.success) ApplyUnlocking(id);
  co_return std::make_shared<const OpenEggResult>(result);
}

/// `price` in gems, as the player saw it.
Task<IOpenEggService::Result> OpenEggService::Open(UseContainerRequest request, int price) {
  std::string id = request.ItemInstanceId;
  Task<OpenEggResult> asked = Use(std::move(request), OpenChestResultCode::OPENED);
  OpenEggResult result = co_await asked;
  if (!result.success || m_userData->FindMonster(result.Monster->ItemInstanceId))  // an earlier answer told of it
    co_return std::make_shared<const OpenEggResult>(result);
  if (int paid = result.GemsPaid.value_or(price)) m_userData->SetGems(m_userData->Gems() - paid);
  ApplyOpening(id, result, m_userDataParseService->ParseMonsterItem(*result.Monster, {}));
  co_return std::make_shared<const OpenEggResult>(result);
}

Task<OpenEggResult> OpenEggService::Use(UseContainerRequest request, OpenChestResultCode wanted) {
  LogInfo("[OpenEgg] opening egg");
  Task<OnlineAnswer<Json>> asked = m_onlineService->ExecuteScript("UseContainer", WriteJson(request));
  OnlineAnswer<Json> answer = co_await asked;
  OpenEggResult result;
  bool isUnderstood = answer && !answer.result.IsNull() && ReadJson(answer.result, result).Empty();
  bool isDone = isUnderstood && result.success && result.resultCode == wanted;
  if (isDone && wanted == OpenChestResultCode::OPENED)
    isUnderstood = result.Monster && m_userDataParseService->ParseMonsterItem(*result.Monster, {});
  if (isDone && isUnderstood) co_return result;
  if (isUnderstood)
    LogInfo("Egg {} stays as it is: {} {}", request.ItemInstanceId, NameOf(result.resultCode), result.message);
  else
    LogError("Error opening egg: {}", answer ? "what hatched is unknown" : answer.message);
  Task<> renewed = m_renewal->Renew();
  co_await renewed;
  result.excuse = ExcuseFor(result.success, result.resultCode);
  result.success = false;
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

void OpenEggService::StartNextEgg(const std::string& itemInstanceId) {
  auto egg = std::ranges::find(m_userData->Eggs, itemInstanceId, [](auto& own) { return own->ItemInstanceId; });
  if (egg == m_userData->Eggs.end())
    LogError("[OpenEgg] - cloudscript has set {} to open, but its not in our inventory", itemInstanceId);
  else if (!(*egg)->HasStarted())
    (*egg)->StartUnlockingTimestamp = DateTimeHelper::UtcNow();
}

void OpenEggService::ApplyOpening(const std::string& itemInstanceId, const OpenEggResult& result,
                                  std::shared_ptr<MonsterData> monster) {
  std::erase_if(m_userData->Eggs, [&](auto& egg) { return egg->ItemInstanceId == itemInstanceId; });
  m_pushNotificationService->CancelEggNotification();
  if (!result.nextEgg.empty()) StartNextEgg(result.nextEgg);
  std::ranges::stable_sort(m_userData->Eggs, {}, [](auto& egg) { return egg->ObtainedTimestamp; });
  m_userData->SetEggUnlocking();
  m_userData->MonsterPool.push_back(std::move(monster));
  m_userData->OnUpdatePlayerData();
  m_monsterTeamService->MarkTeamsDataAsDirty();
}
