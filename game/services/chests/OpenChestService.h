#pragma once
#include "game/contracts/IOnlineService.h"
#include "game/contracts/IOpenChestService.h"
#include "game/contracts/IPushNotificationService.h"
#include "game/contracts/IRewardEventQueue.h"
#include "game/services/PossessionsRenewal.h"

class OpenChestService : public Owner, public IOpenChestService {
 public:
  using Interfaces = Implements<IOpenChestService>;
  Task<OpenChestReply> StartUnlockingChestAsync(std::shared_ptr<const ChestData> chest) override;
  Task<OpenChestReply> AccelerateLockedChest(std::shared_ptr<const ChestData> chest, Vec3 position) override;
  Task<OpenChestReply> OpenUnlockedChest(std::shared_ptr<const ChestData> chest, Vec3 position) override;
  OpenChestProcessedResult ProcessChestContents(const OpenChestResult& contents, Vec3 position) override;

 private:
  Task<OpenChestReply> OpenChest(UseContainerRequest request, Vec3 position);
  void ApplyOpened(const UseContainerRequest& request, const ChestData& chest, Vec3 position, OpenChestReply& reply);
  void ApplyUnlocking(ChestData& chest);
  void UpdateDailyKnockOuts(const ChestData& chest);

  Ref<UserData> m_userData;
  Ref<IOnlineService> m_onlineService;
  Ref<PossessionsRenewal> m_renewal;
  Ref<IPushNotificationService> m_pushNotificationService;
  Ref<IRewardEventQueue> m_rewardEventQueue;
  Ref<IUserDataParseService> m_userDataParseService;
  DESCRIBE(OpenChestService, Nothing,
           INJECTED(m_userData, m_onlineService, m_renewal, m_pushNotificationService, m_rewardEventQueue,
                    m_userDataParseService))
};
