#include "game/services/chests/OpenChestService.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/base/GameEvents.h"
#include "game/contracts/AnalyticsEvents.h"

Task<OpenChestReply> OpenChestService::StartUnlockingChestAsync(std::shared_ptr<const ChestData> chest) {
  return OpenChest({chest->ItemInstanceId, false, "unlock"}, {});
}
Task<OpenChestReply> OpenChestService::AccelerateLockedChest(std::shared_ptr<const ChestData> chest, Vec3 position) {
  return OpenChest({chest->ItemInstanceId, true, "open"}, position);
}
Task<OpenChestReply> OpenChestService::OpenUnlockedChest(std::shared_ptr<const ChestData> chest, Vec3 position) {
  return OpenChest({chest->ItemInstanceId, false, "open"}, position);
}

Task<OpenChestReply> OpenChestService::OpenChest(UseContainerRequest request, Vec3 position) {
  std::shared_ptr<ChestData> chest = m_userData->FindChest(request.ItemInstanceId);
  if (!chest) {
    LogError("[MainMenuManager - OpenChest] - chest {} not found in local inventory", request.ItemInstanceId);
    co_return OpenChestReply();
  }
  Json arguments = WriteJson(request);
  LogInfo("Executing cloudscript UseContainer with request {}", arguments.Text());
  Task<OnlineAnswer<Json>> asked = m_onlineService->ExecuteScript("UseContainer", std::move(arguments));
  OnlineAnswer<Json> answer = co_await asked;
  OpenChestReply reply;
  if (!answer)
    LogError("[MainMenuManager - OpenChest] - Error opening chest - Network error");
  else if (answer.result.IsNull())
    LogError("[MainMenuManager - OpenChest] - Error opening chest - returned result object is null");
  else
    reply.result = OpenChestResult::TryParse(answer.result);
  if (reply.result) Apply(request, *chest, position, reply);
  co_return reply;
}

void OpenChestService::Apply(const UseContainerRequest& request, ChestData& chest, Vec3 position, OpenChestReply& reply) {
  const OpenChestResult& result = *reply.result;
  if (!result.success) {
    LogError("Error opening chest: Clouscript function returned failure (resultCode:{}) {}", NameOf(result.resultCode),
             result.message);
    GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::ONLINESERVICE_NET_ERROR);
    return;
  }
  switch (result.resultCode) {
    case OpenChestResultCode::OPENED: ApplyOpened(request, chest, position, reply); break;
    case OpenChestResultCode::NOW_UNLOCKING: ApplyUnlocking(chest); break;
    case OpenChestResultCode::STILL_LOCKED:
      LogError("[MainMenumanager - OpenChestOnline] - STILL_LOCKED - Message: {}", result.message);
      break;
    case OpenChestResultCode::OTHER_CHEST_UNLOCKING:
      LogError(
          "[MainMenumanager - OpenChestOnline] - OTHER_CHEST_UNLOCKING - There's already another chest already being unlocked");
      break;
  }
  if (chest.Type == ChestType::Daily) UpdateDailyKnockOuts(chest);
}

/// Two answers may tell of the same opening: the second one adds nothing.
void OpenChestService::ApplyOpened(const UseContainerRequest& request, const ChestData& chest, Vec3 position,
                                   OpenChestReply& reply) {
  const OpenChestResult& result = *reply.result;
  LogInfo("[MainMenumanager - OpenChestOnline] - OPENED - Opened chest: {}", WriteJson(result).Text());
  if (!std::erase_if(m_userData->Chests, [&](auto& own) { return own->ItemInstanceId == request.ItemInstanceId; })) return;
  m_pushNotificationService->CancelChestNotification(request.ItemInstanceId);
  if (request.accelerate) {
    int price = result.GemsPaid ? *result.GemsPaid : chest.CalculateAcceleratePrice();
    m_userData->SetGems(m_userData->Gems() - price);
  }
  if (m_userData->ChestUnlocking == request.ItemInstanceId) m_userData->ChestUnlocking.clear();
  if (chest.ChestDef) AnalyticsEvents().ChestOpened(chest.ChestDef->chestType);
  reply.contents = std::make_shared<OpenChestProcessedResult>(ProcessChestContents(result, position));
}

void OpenChestService::ApplyUnlocking(ChestData& chest) {
  m_userData->ChestUnlocking = chest.ItemInstanceId;
  chest.StartUnlockingTimestamp = Clock().Now();
  if (chest.ChestDef) {
    TimeSpan unlockTime = TimeSpan::Seconds(chest.ChestDef->unlockTimeInSeconds);
    m_pushNotificationService->AddChestNotification(chest.ItemInstanceId, Clock().LocalNow() + unlockTime);
  }
  m_userData->OnUpdatePlayerData();
}

void OpenChestService::UpdateDailyKnockOuts(const ChestData& chest) {
  if (std::ranges::count(m_userData->Chests, ChestType::Daily, [](auto& own) { return own->Type; }) == 2) {
    m_userData->DailyKillsCount -= chest.monstersToDefeat;
    m_userData->KoChestTimerOrigin = Clock().Now();
  } else {
    m_userData->DailyKillsCount = 0;
  }
  m_userData->OnUpdatePlayerData();
}

OpenChestProcessedResult OpenChestService::ProcessChestContents(const OpenChestResult& contents, Vec3 position) {
  using enum PlayerDataChangedEvent::DataType;
  auto push = [&](PlayerDataChangedEvent::DataType type, int before, int amount) {
    m_rewardEventQueue->PushEvent({.type = type, .prevValue = before, .changedAmount = amount, .position = position});
  };
  push(GEMS, m_userData->Gems(), contents.Gems);
  push(GOLD, m_userData->Gold(), contents.Gold);
  push(RAINBOW_STONES, m_userData->RainbowStones(), contents.RainbowStones);
  OpenChestProcessedResult processed = m_userDataParseService->ApplyChestContents(*m_userData, contents);
  m_userData->OnUpdatePlayerData();
  return processed;
}
