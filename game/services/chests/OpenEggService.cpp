#include "game/services/chests/OpenEggService.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/base/GameEvents.h"

namespace {
void Report(NetErrorCode cause, std::string_view message) {
  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, cause);
  LogError("{}", message);
}

/// None when the backend did nothing, and its cause is told.
std::optional<OpenEggResult> ReadAnswer(const OnlineAnswer<Json>& answer) {
  OpenEggResult result;
  if (!answer)
    Report(NetErrorCode::ONLINESERVICE_NET_ERROR, "Error opening egg");
  else if (answer.result.IsNull())
    Report(NetErrorCode::ONLINESERVICE_LOGIC_ERROR, "Error opening egg: it didn't gave any monster");
  else if (!ReadJson(answer.result, result).Empty() || !result.success)
    Report(NetErrorCode::ONLINESERVICE_LOGIC_ERROR, "Error opening egg");
  else
    return result;
  return {};
}
}  // namespace

Task<IOpenEggService::Result> OpenEggService::AccelerateLockedEgg(std::shared_ptr<const EggData> egg) {
  return Open({egg->ItemInstanceId, true, "open"}, egg->CalculateAcceleratePrice());
}
Task<IOpenEggService::Result> OpenEggService::OpenUnlockedEgg(std::shared_ptr<const EggData> egg) {
  return Open({egg->ItemInstanceId, false, "open"}, 0);
}

Task<IOpenEggService::Result> OpenEggService::StartUnlockingEgg(std::shared_ptr<const EggData> egg) {
  std::string id = egg->ItemInstanceId;
  Task<OpenEggResult> asked = Use({id, false, "unlock"});
  OpenEggResult result = co_await asked;
  if (!result.success || result.resultCode != OpenChestResultCode::NOW_UNLOCKING) {
    LogError("Error unlocking egg");
    co_return std::make_shared<const OpenEggResult>();
  }
  ApplyUnlocking(id);
  co_return std::make_shared<const OpenEggResult>(result);
}

/// `price` in gems, as the player saw it.
Task<IOpenEggService::Result> OpenEggService::Open(UseContainerRequest request, int price) {
  std::string id = request.ItemInstanceId;
  Task<OpenEggResult> asked = Use(std::move(request));
  OpenEggResult result = co_await asked;
  if (!result.success || result.resultCode != OpenChestResultCode::OPENED) {
    LogError("Couldn't open the egg");
    co_return std::make_shared<const OpenEggResult>();
  }
  std::shared_ptr<MonsterData> monster = result.Monster ? m_userDataParseService->ParseMonsterItem(*result.Monster, {}) : nullptr;
  if (!monster) {
    Report(NetErrorCode::ONLINESERVICE_LOGIC_ERROR, "Error opening egg: what hatched is unknown");
    co_return std::make_shared<const OpenEggResult>();
  }
  if (m_userData->FindMonster(monster->monsterUID))
    co_return std::make_shared<const OpenEggResult>(result);  // an earlier answer told of it
  if (int paid = result.GemsPaid.value_or(price)) m_userData->SetGems(m_userData->Gems() - paid);
  ApplyOpening(id, result, monster);
  co_return std::make_shared<const OpenEggResult>(result);
}

Task<OpenEggResult> OpenEggService::Use(UseContainerRequest request) {
  LogInfo("[OpenEgg] opening egg");
  Task<OnlineAnswer<Json>> asked = m_onlineService->ExecuteScript("UseContainer", WriteJson(request));
  OnlineAnswer<Json> answer = co_await asked;
  std::optional<OpenEggResult> result = ReadAnswer(answer);
  if (!result) co_return OpenEggResult();
  if (result->resultCode == OpenChestResultCode::STILL_LOCKED) LogError("{}", result->message);
  if (result->resultCode == OpenChestResultCode::OTHER_CHEST_UNLOCKING)
    LogError("There's already another chest already being unlocked");
  LogInfo("Opened egg: {}", answer.result.Text());
  co_return *result;
}

void OpenEggService::ApplyUnlocking(const std::string& itemInstanceId) {
  auto egg = std::ranges::find(m_userData->Eggs, itemInstanceId, [](auto& own) { return own->ItemInstanceId; });
  if (egg != m_userData->Eggs.end() && (*egg)->EggDef) {
    (*egg)->StartUnlockingTimestamp = Clock().Now();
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
    (*egg)->StartUnlockingTimestamp = Clock().Now();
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
