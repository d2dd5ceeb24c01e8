#pragma once
#include <map>
#include <vector>

#include "game/base/Injector.h"
#include "game/contracts/IRewardEventQueue.h"

class RewardEventQueueFX : public Owner, public IRewardEventQueue {
 public:
  using Interfaces = Implements<IRewardEventQueue>;
  void SetRewardEventListener(Ref<IRewardQueueListener> listener) override { m_listener = listener; }
  void ProcessPendingPlayerDataEvents() override;
  void PushEvent(PlayerDataChangedEvent event) override { m_pending.push_back(event); }
  int Pending(PlayerDataChangedEvent::DataType type) const override;
  void RegisterProcessor(PlayerDataChangedEvent::DataType type, Ref<IRewardFxProcessor> processor) override {
    m_processors[type] = processor;
  }
  void UnregisterProcessor(PlayerDataChangedEvent::DataType type) override { m_processors.erase(type); }
  DESCRIBE(RewardEventQueueFX, Nothing)

 private:
  std::vector<PlayerDataChangedEvent> m_pending;  // the newest is the last
  std::map<PlayerDataChangedEvent::DataType, Ref<IRewardFxProcessor>> m_processors;
  Ref<IRewardQueueListener> m_listener;
};
