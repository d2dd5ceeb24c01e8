#pragma once
#include "engine/objects/TemplateData.h"
#include "engine/ui/Image.h"
#include "game/base/AudioManager.h"
#include "game/contracts/IRewardEventQueue.h"
#include "game/ui/common/counters/UICurrencyCounter.h"

/// Lets rewards fly to the currency's counter on the same object, which then counts up.
class CurrencyFxProcessor : public Component, public IRewardFxProcessor {
 public:
  using Required = Neighbours<UICurrencyCounter>;
  void Process(const PlayerDataChangedEvent& event) override;

 protected:
  void OnCreate() override { m_eventQueue->RegisterProcessor(Type(), this); }
  void OnDestroy() override { m_eventQueue->UnregisterProcessor(Type()); }

 private:
  PlayerDataChangedEvent::DataType Type() const { return object->Get<UICurrencyCounter>()->RewardType(); }
  void CountIn(int amount);

  Ref<Image> m_icon;  // what flies, and where to
  Template m_particlesPrefab;
  std::string m_leavingClipName;  // is played when the reward begins to fly
  std::string m_audioClipName;    // is played at each step of the counter
  std::string m_textMsgTemplate;  // a line of the summary, in which {0} is the amount
  Ref<IRewardEventQueue> m_eventQueue;
  Ref<AudioManager> m_audio;
  COMPONENT(CurrencyFxProcessor, Component,
            NAMED(m_icon, "icon") NAMED(m_particlesPrefab, "flight") NAMED(m_leavingClipName, "leaving")
                NAMED(m_audioClipName, "sound") NAMED(m_textMsgTemplate, "line") INJECTED(m_eventQueue, m_audio))
};
