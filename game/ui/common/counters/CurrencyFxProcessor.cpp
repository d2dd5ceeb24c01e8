#include "game/ui/common/counters/CurrencyFxProcessor.h"

#include <cmath>
#include <numbers>

#include "engine/animation/Tween.h"
#include "engine/base/Format.h"
#include "game/base/AudioManager.h"
#include "game/ui/common/counters/RewardFlight.h"

void CurrencyFxProcessor::Process(const PlayerDataChangedEvent& event) {
  int amount = event.changedAmount;
  if (!object->IsActive()) return;  // the counter is hidden, and will have the right balance when it appears again
  object->Get<UICurrencyCounter>()->Hold(amount);
  FlyReward(*object, m_particlesPrefab, m_icon->sprite(), amount, event.position, MiddleOf(*m_icon->object),
            [this, amount] { CountIn(amount); });
  if (!m_leavingClipName.empty()) m_audio->PlayOneShot(m_leavingClipName);
  std::string& summary = m_eventQueue->Text;
  if (!summary.empty()) summary += "\n";
  summary += FormatText(m_textMsgTemplate, UICurrencyCounter::Format(amount));
}

void CurrencyFxProcessor::CountIn(int amount) {
  constexpr int mostSteps = 10;
  int steps = std::min(amount, mostSteps), step = amount / steps, last = amount - step * (steps - 1);
  auto counted = std::make_shared<int>(0);
  Ref<Object> shown = object;
  Tween(*this, 0, 1, 0.125f, [shown](float share) {
    shown->transform.SetLocalScale(1 + 0.09f * std::sin(share * std::numbers::pi_v<float>));
  }).Repeat(steps, [=, this] {
    object->Get<UICurrencyCounter>()->Arrive(++*counted == steps ? last : step);
    constexpr float stepsInAnOctave = 24;
    m_audio->Play(m_audioClipName, nullptr, 1, std::exp2(float(*counted) / stepsInAnOctave));  // the pitch rises with each step
  });
}
