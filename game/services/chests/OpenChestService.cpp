#include "game/services/chests/OpenChestService.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/base/DateTimeHelper.h"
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
  const std::string& id = request.ItemInstanceId;
  if (!m_userData->FindChest(id)) {
    LogError("[MainMenuManager - OpenChest] - chest {} not found in local inventory", id);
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
  std::shared_ptr<ChestData> chest = m_userData->FindChest(id);  // as it is now
  if (reply.Is(OpenChestResultCode::NOW_UNLOCKING) && chest) {
    ApplyUnlocking(*chest);
  } else if (reply.Is(OpenChestResultCode::OPENED) && chest) {
    ApplyOpened(request, *chest, position, reply);
  } else if (!reply.Is(OpenChestResultCode::OPENED)) {
    if (reply.result) LogInfo("Chest {} stays shut: {} {}", id, NameOf(reply.result->resultCode), reply.result->message);
    m_userData->refusedChests.insert(id);
    Task<> renewed = m_renewal->Renew();
    co_await renewed;
  }
  co_return reply;
}

/// Two answers may tell of the same opening: the second one adds nothing.
void OpenChestService::ApplyOpened(const UseContainerRequest& request, const ChestData& chest, Vec3 position,
                                   OpenChestReply& reply) {
  const OpenChestResult& result = *reply.result;
  LogInfo("[MainMenumanager - OpenChestOnline] - OPENED - Opened chest: {}", WriteJson(result).Text());
  std::erase_if(m_userData->Chests, [&](auto& own) { return own->ItemInstanceId == request.ItemInstanceId; });
  m_pushNotificationService->CancelChestNotification(request.ItemInstanceId);
  if (request.accelerate) {
    int price = result.GemsPaid ? *result.GemsPaid : chest.CalculateAcceleratePrice();
    m_userData->SetGems(m_userData->Gems() - price);
  }
  if (m_userData->ChestUnlocking == request.ItemInstanceId) m_userData->ChestUnlocking.clear();
  if (chest.ChestDef) AnalyticsEvents().ChestOpened(chest.ChestDef->chestType);
  reply.contents = std::make_shared<OpenChestProcessedResult>(ProcessChestContents(result, position));
  if (chest.Type == ChestType::Daily) UpdateDailyKnockOuts(chest);
}

void OpenChestService::ApplyUnlocking(ChestData& chest) {
  m_userData->ChestUnlocking = chest.ItemInstanceId;
  chest.StartUnlockingTimestamp = DateTimeHelper::UtcNow();
  if (chest.ChestDef) {
    TimeSpan unlockTime = TimeSpan::Seconds(chest.ChestDef->unlockTimeInSeconds);
    m_pushNotificationService->AddChestNotification(chest.ItemInstanceId, Clock().LocalNow() + unlockTime);
  }
  m_userData->OnUpdatePlayerData();
}

void OpenChestService::UpdateDailyKnockOuts(const ChestData& chest) {
  if (std::ranges::count(m_userData->Chests, ChestType::Daily, [](auto& own) { return own->Type; }) == 2) {
    m_userData->DailyKillsCount -= chest.monstersToDefeat;
    m_userData->KoChestTimerOrigin = DateTimeHelper::UtcNow();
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
