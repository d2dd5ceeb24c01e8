#pragma once
#include "engine/objects/TemplateData.h"
#include "game/contracts/IRewardEventQueue.h"
#include "game/ui/home/slots/UIDailyChestPanel.h"

/// Lets the knock-outs of a battle fly to the daily chest on the same object, which then counts them.
class KoFxProcessor : public Component, public IRewardFxProcessor {
 public:
  using Required = Neighbours<UIDailyChestPanel>;
  void Process(const PlayerDataChangedEvent& event) override;

 protected:
  void OnCreate() override { m_eventQueue->RegisterProcessor(PlayerDataChangedEvent::DataType::DAILY_KO, this); }
  void OnDestroy() override { m_eventQueue->UnregisterProcessor(PlayerDataChangedEvent::DataType::DAILY_KO); }

 private:
  Template m_particlesPrefab;
  Ref<IRewardEventQueue> m_eventQueue;
  COMPONENT(KoFxProcessor, Component, NAMED(m_particlesPrefab, "flight") INJECTED(m_eventQueue))
};
