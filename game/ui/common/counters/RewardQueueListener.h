#pragma once
#include "engine/ui/Label.h"
#include "game/contracts/IRewardEventQueue.h"

/// Lets the sum of what was won rise from where it was shown, and fade.
class RewardQueueListener : public Component, public IRewardQueueListener {
 public:
  void OnBeforeProcessing() override {}
  void OnAfterProcessing(Vec3 lastRewardPos) override;

 protected:
  void OnCreate() override;
  void OnDestroy() override;

 private:
  Ref<Label> m_rewardSummaryText;
  Ref<IRewardEventQueue> m_rewardEventQueue;
  COMPONENT(RewardQueueListener, Component, FIELDS(m_rewardSummaryText) INJECTED(m_rewardEventQueue))
};
