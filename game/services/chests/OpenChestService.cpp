#include "game/services/chests/OpenChestService.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/base/DataKeys.h"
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
  if (!m_userData->FindChest(request.ItemInstanceId)) {
    LogError("[MainMenuManager - OpenChest] - chest {} not found in local inventory", request.ItemInstanceId);
    co_return OpenChestReply();
  }
  m_userData->failedChests.insert(request.ItemInstanceId);  // is removed again as soon as the backend agrees
  Json arguments = WriteJson(request);
  LogInfo("Executing cloudscript UseContainer with request {}", arguments.Text());
  auto reply = std::make_shared<OpenChestReply>();
  auto asked = Pay(m_onlineService->ExecuteScript("UseContainer", Claimed(std::move(arguments))), [=, this](const Json& answer) {
    reply->result = OpenChestResult::TryParse(answer);
    return Apply(request, position, *reply);
  });
  OnlineAnswer<Json> answer = co_await asked;
  if (!answer) LogError("[MainMenuManager - OpenChest] - Error opening chest - Network error");
  co_return *reply;
}

bool OpenChestService::Apply(const UseContainerRequest& request, Vec3 position, OpenChestReply& reply) {
  const std::string& id = request.ItemInstanceId;
  std::shared_ptr<ChestData> chest = m_userData->FindChest(id);  // the chest may have changed since the request
  bool isOpen = reply.Is(OpenChestResultCode::OPENED);
  if (!isOpen && !reply.Is(OpenChestResultCode::NOW_UNLOCKING)) {
    if (reply.result) LogInfo("Chest {} stays shut: {} {}", id, NameOf(reply.result->resultCode), reply.result->message);
    return false;
  }
  m_userData->failedChests.erase(id);
  if (chest) isOpen ? ApplyOpened(request, *chest, position, reply) : ApplyUnlocking(*chest);
  return true;
}

/// If a second answer tells of the same opening, the chest is gone already, and nothing is added.
void OpenChestService::ApplyOpened(const UseContainerRequest& request, const ChestData& chest, Vec3 position,
                                   OpenChestReply& reply) {
  const OpenChestResult& result = *reply.result;
  LogInfo("[MainMenumanager - OpenChestOnline] - OPENED - Opened chest: {}", WriteJson(result).Text());
  std::erase_if(m_userData->Chests, [&](auto& own) { return own->ItemInstanceId == request.ItemInstanceId; });
  m_pushNotificationService->CancelChestNotification(request.ItemInstanceId);
  if (request.accelerate)
    m_userData->Charge(PlayfabKeys::CURRENCY_NAME_GEMS, result.GemsPaid.value_or(chest.CalculateAcceleratePrice()));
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
}

void OpenChestService::UpdateDailyKnockOuts(const ChestData& chest) {
  if (std::ranges::count(m_userData->Chests, ChestType::Daily, [](auto& own) { return own->Type; }) == 2) {
    m_userData->DailyKillsCount -= chest.monstersToDefeat;
    m_userData->KoChestTimerOrigin = DateTimeHelper::UtcNow();
  } else {
    m_userData->DailyKillsCount = 0;
  }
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
