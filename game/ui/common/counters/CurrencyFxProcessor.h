#pragma once
#include "engine/objects/TemplateData.h"
#include "engine/ui/Image.h"
#include "game/base/AudioManager.h"
#include "game/contracts/IRewardEventQueue.h"
#include "game/ui/common/counters/UICurrencyCounter.h"

/// What was won flies to the counter beside it, which counts it in.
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

  Ref<Image> m_icon;  // where it flies to, and what flies
  Template m_particlesPrefab;
  std::string m_leavingClipName;  // as it sets off
  std::string m_audioClipName;    // at each step
  std::string m_textMsgTemplate;  // the summary's line, with the amount in {0}
  Ref<IRewardEventQueue> m_eventQueue;
  Ref<AudioManager> m_audio;
  COMPONENT(CurrencyFxProcessor, Component,
            NAMED(m_icon, "icon") NAMED(m_particlesPrefab, "flight") NAMED(m_leavingClipName, "leaving")
                NAMED(m_audioClipName, "sound") NAMED(m_textMsgTemplate, "line") INJECTED(m_eventQueue, m_audio))
};
