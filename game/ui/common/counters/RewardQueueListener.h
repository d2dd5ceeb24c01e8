#pragma once
#include "engine/ui/Label.h"
#include "game/contracts/IRewardEventQueue.h"

/// Shows the summary of the rewards. It rises from the place of the last one, and fades.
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
