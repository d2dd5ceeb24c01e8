#pragma once
#include "game/contracts/IOpenChestService.h"
#include "game/contracts/IPushNotificationService.h"
#include "game/contracts/IRewardEventQueue.h"
#include "game/services/PaidService.h"

class OpenChestService : public PaidService, public IOpenChestService {
 public:
  using Interfaces = Implements<IOpenChestService>;
  Task<OpenChestReply> StartUnlockingChestAsync(std::shared_ptr<const ChestData> chest) override;
  Task<OpenChestReply> AccelerateLockedChest(std::shared_ptr<const ChestData> chest, Vec3 position) override;
  Task<OpenChestReply> OpenUnlockedChest(std::shared_ptr<const ChestData> chest, Vec3 position) override;
  OpenChestProcessedResult ProcessChestContents(const OpenChestResult& contents, Vec3 position) override;

 private:
  Task<OpenChestReply> OpenChest(UseContainerRequest request, Vec3 position);
  /// False if the chest can't be opened now.
  bool Apply(const UseContainerRequest& request, Vec3 position, OpenChestReply& reply);
  void ApplyOpened(const UseContainerRequest& request, const ChestData& chest, Vec3 position, OpenChestReply& reply);
  void ApplyUnlocking(ChestData& chest);
  void UpdateDailyKnockOuts(const ChestData& chest);

  Ref<IPushNotificationService> m_pushNotificationService;
  Ref<IRewardEventQueue> m_rewardEventQueue;
  Ref<IUserDataParseService> m_userDataParseService;
  DESCRIBE(OpenChestService, PaidService, INJECTED(m_pushNotificationService, m_rewardEventQueue, m_userDataParseService))
};
