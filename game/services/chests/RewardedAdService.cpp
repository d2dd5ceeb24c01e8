#include "game/services/chests/RewardedAdService.h"

#include "engine/base/Log.h"
#include "game/base/DateTimeHelper.h"
#include "game/base/GameConfig.h"
#include "game/contracts/AnalyticsEvents.h"
#include "game/data/BackendResults.h"
#include "game/records/TextCodec.h"
#include "game/records/player/Serializers.h"

namespace {
struct GetUpdatedAdChestQueueRequest {
  DESCRIBE(GetUpdatedAdChestQueueRequest, Nothing)
};
enum class AdQueueErrorCode { Unknown = 1 };
ENUM(AdQueueErrorCode, Unknown)
struct AdQueueError {
  AdQueueErrorCode Code = AdQueueErrorCode::Unknown;
  std::string Message;
  DESCRIBE(AdQueueError, Nothing, FIELDS(Code, Message))
};
struct GetUpdatedAdChestQueueResponse {
  std::string CompressedAdChestPeriodicQueueData;
  std::optional<AdQueueError> Error;
  DESCRIBE(GetUpdatedAdChestQueueResponse, Nothing, FIELDS(CompressedAdChestPeriodicQueueData, Error))
};
}  // namespace

std::optional<PeriodicQueueSystem<AdChestEntryData>> RewardedAdService::ChestQueue() const {
  if (!m_userData->AdChestPeriodicQueueData || !GameConfig::AdChestQueueConfiguration) return {};
  return Queue(m_userData->AdChestPeriodicQueueData, *GameConfig::AdChestQueueConfiguration);
}

Task<> RewardedAdService::Initialize() {
  if (m_ads->IsInitialized() && ChestQueue() && m_isQueueCertain) co_return;
  if (m_initialized.Done()) m_initialized = {};  // the last attempt has failed, or was for another player
  Task<bool> loading = LoadQueue();
  LogInfo("[RewardedAdService] - Advertising initialization started");
  try {
    m_ads->Initialize();
  } catch (const std::exception& failure) {
    LogError("[RewardedAdService] - Advertising initialization error: {}", failure.what());
  }
  bool loaded = co_await loading;
  m_initialized.Set(loaded);
}

Task<bool> RewardedAdService::LoadQueue() {
  std::string player = m_userData->PlayerId;
  try {
    Task<GetUpdatedAdChestQueueResponse> asked = m_onlineService->ExecuteFunction<GetUpdatedAdChestQueueResponse>(
        "GetUpdatedAdChestQueue", GetUpdatedAdChestQueueRequest());
    GetUpdatedAdChestQueueResponse response = co_await asked;
    if (m_userData->PlayerId != player) co_return false;
    if (response.Error) {
      LogError("[RewardedAdService] - GetUpdatedAdChestQueue failed with error: {} - {}", NameOf(response.Error->Code),
               response.Error->Message);
      co_return false;
    }
    std::string json = Decompress(response.CompressedAdChestPeriodicQueueData).value_or("");
    LogInfo("[RewardedAdService] - deserializing from JSON: {}", json);
    m_userData->AdChestPeriodicQueueData =
        std::make_shared<AdChestPeriodicQueueData>(AdChestPeriodicQueueDataJSONSerializer::Deserialize(json));
  } catch (const ::Ended&) {
    throw;
  } catch (const std::exception& failure) {
    LogError("[RewardedAdService] - Error parsing GetUpdatedAdChestQueueResponse: {}", failure.what());
    co_return false;
  }
  std::optional<Queue> queue = ChestQueue();
  if (queue) UpdateNotificationDate(*queue);
  m_isQueueCertain = true;
  co_return queue.has_value();
}

uint32_t RewardedAdService::GetAvailableAdChestsCount() {
  std::optional<Queue> queue = ChestQueue();
  if (!queue) return 0;
  uint32_t before = queue->Count();
  queue->AutoUpdateTo({uint32_t(std::max(m_userData->Fame, 0))}, DateTimeHelper::UtcNow());
  if (queue->Count() != before) UpdateNotificationDate(*queue);
  return queue->Count();
}

TimeSpan RewardedAdService::GetTimeLeftToGetAnotherChest() const {
  std::optional<Queue> queue = ChestQueue();
  return queue ? queue->GetNextEnqueueDate() - DateTimeHelper::UtcNow() : TimeSpan();
}

/// The notification tells the player that there are now as many chests as allowed.
void RewardedAdService::UpdateNotificationDate(const Queue& queue) {
  m_pushNotificationService->CancelAdChestNotification();
  TimeSpan left = queue.GetFullQueueDate() - DateTimeHelper::UtcNow();
  if (left.ticks > 0) m_pushNotificationService->AddAdChestNotification(Clock().LocalNow() + left);
}

void RewardedAdService::LoadRewardedAd() {
  if (!m_ads->IsInitialized()) return;
  if (!m_ads->IsReady()) {
    LogInfo("[RewardedAdService] - Ad loading...");
    m_ads->Load();
  }
  bool isReady = m_ads->IsReady();
  if (isReady && !m_wasReady) LogInfo("[RewardedAdService] - Ad is now loaded!");
  m_wasReady = isReady;
}

Task<RewardedAdResult> RewardedAdService::OpenAdChest(Vec3 position) {
  if (m_isShowing) {
    LogError("Another ad is already being shown");
    co_return RewardedAdResult();
  }
  m_isShowing = true;
  Ref<IOpenChestService> menu = m_openChestService;
  AnalyticsEvents().AdClick();
  std::shared_ptr<void> shown(nullptr, [this](void*) { m_isShowing = false; });
  bool isEarned = co_await WatchAd();
  if (!isEarned) co_return RewardedAdResult{RewardedAdResultCode::Skipped, {}};
  RewardedAdResult result = co_await GrantReward(position, menu);
  co_return result;
}

/// False if the player has closed the advertisement too early. If none can be loaded, the player gets the reward anyway.
Task<bool> RewardedAdService::WatchAd() {
  for (float waited = 0; !m_ads->IsReady(); waited++) {
    if (waited >= AdLoadingTimeoutSeconds) {
      LogWarning("Ad loading timed out after {} seconds", AdLoadingTimeoutSeconds);
      AnalyticsEvents().AdView(AdViewEventArgs());
      co_return true;
    }
    co_await RealSeconds(1);
  }
  auto completed = Next(m_ads->Completed);
  auto skipped = Next(m_ads->Skipped);
  Owner listener;
  m_ads->Paid.Connect(listener, [](int64_t micros, std::string currency) {
    LogInfo("Advertising_PaidEvent: ({} {})", micros, currency);
    AnalyticsEvents().PaidRewardedAd(AdValueEventArgs{micros, currency});
  });
  m_ads->Show();
  int ended = co_await First(completed, skipped);
  if (ended != 0) co_return false;
  auto [network, placement] = completed.Get();
  AnalyticsEvents().AdView(AdViewEventArgs{true, network, placement});
  co_return true;
}

/// `menu` is the one in which the player has asked for the chest, and only this one shows it.
Task<RewardedAdResult> RewardedAdService::GrantReward(Vec3 position, Ref<IOpenChestService> menu) {
  m_isQueueCertain = false;
  auto result = std::make_shared<RewardedAdResult>();
  auto asked = Pay(m_onlineService->ExecuteScript("GetAdReward", Claimed(Json::Object())), [=](const Json& answer) {
    std::optional<OpenChestResult> contents = OpenChestResult::TryParse(answer);
    bool isRefused = answer["success"] == Json(false);  // contents alone are a success, too
    if (!menu || !contents || isRefused) return false;
    auto processed = std::make_shared<const OpenChestProcessedResult>(menu->ProcessChestContents(*contents, position));
    *result = {RewardedAdResultCode::Completed, std::move(processed)};
    return true;
  });
  OnlineAnswer<Json> answer = co_await asked;
  if (!answer) LogError("Error executing GetAdReward cloudScript");
  if (!m_openChestService) co_return *result;  // the menu is being loaded again, and fetches everything
  std::optional<Queue> queue = ChestQueue();
  if (result->OpenChestProcessedResult && queue && queue->Count() > 0) {
    queue->DequeueEntry(DateTimeHelper::UtcNow());
    m_isQueueCertain = true;
    UpdateNotificationDate(*queue);
  }
  if (result->OpenChestProcessedResult) co_return *result;
  m_userData->AdChestPeriodicQueueData.reset();  // it isn't known any more, and nobody shall watch for nothing
  LoadQueueAgain().Forget();
  co_return *result;
}

/// Repeats LoadQueue() until it succeeds. Otherwise there would be no such chests until the next start.
Task<> RewardedAdService::LoadQueueAgain() {
  constexpr double pauseSeconds = 20;
  std::string player = m_userData->PlayerId;
  while (!m_userData->AdChestPeriodicQueueData && m_userData->PlayerId == player) {
    bool isLoaded = co_await LoadQueue();
    if (!isLoaded) co_await RealSeconds(pauseSeconds);
  }
}
