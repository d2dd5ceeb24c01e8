#pragma once
#include "engine/base/Threads.h"
#include "game/contracts/IOpenChestService.h"
#include "game/contracts/IPushNotificationService.h"
#include "game/contracts/IRewardedAdService.h"
#include "game/contracts/IRewardedAds.h"
#include "game/records/player/PeriodicQueueSystem.h"
#include "game/services/PaidService.h"

/// Lives for the whole run, as an advertisement may last longer than the menu. Each menu injects its own services here.
class RewardedAdService : public PaidService, public IRewardedAdService {
 public:
  using Interfaces = Implements<IRewardedAdService>;
  static constexpr float AdLoadingTimeoutSeconds = 10;

  Task<> Initialize() override;
  Task<bool> InitializationTask() const override { return m_initialized.task(); }
  void LoadRewardedAd() override;
  Task<RewardedAdResult> OpenAdChest(Vec3 position) override;
  uint32_t GetAvailableAdChestsCount() override;
  TimeSpan GetTimeLeftToGetAnotherChest() const override;

 private:
  using Queue = PeriodicQueueSystem<AdChestEntryData>;
  /// Empty if the backend hasn't sent the queue yet, or if it was another player's.
  std::optional<Queue> ChestQueue() const;
  Task<bool> LoadQueue();
  Task<bool> WatchAd();
  Task<RewardedAdResult> GrantReward(Vec3 position, Ref<IOpenChestService> menu);
  Task<> LoadQueueAgain();
  void UpdateNotificationDate(const Queue& queue);

  Completion<bool> m_initialized;
  bool m_isShowing = false;
  bool m_wasReady = false;
  bool m_isQueueCertain = false;  // false while a chest has been requested, and the answer is missing
  Ref<IPushNotificationService> m_pushNotificationService;
  Ref<IOpenChestService> m_openChestService;
  Ref<IRewardedAds> m_ads;
  DESCRIBE(RewardedAdService, PaidService, INJECTED(m_pushNotificationService, m_openChestService, m_ads))
};
