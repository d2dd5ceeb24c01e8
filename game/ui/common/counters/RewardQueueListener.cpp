#include "game/ui/common/counters/RewardQueueListener.h"

#include <algorithm>

#include "engine/animation/Tween.h"
#include "game/ui/common/counters/RewardFlight.h"

void RewardQueueListener::OnCreate() { m_rewardEventQueue->SetRewardEventListener(this); }
void RewardQueueListener::OnDestroy() { m_rewardEventQueue->SetRewardEventListener({}); }

void RewardQueueListener::OnAfterProcessing(Vec3 lastRewardPos) {
  if (m_rewardEventQueue->Text.empty()) return;
  constexpr float seconds = 2.3f, height = 170, highest = -220;  // how long and how far it rises, and its highest start
  Label& text = *m_rewardSummaryText;
  text.SetText(m_rewardEventQueue->Text);
  text.object->transform.SetPosition(lastRewardPos == Vec3(0) ? MiddleOf(*text.object->parent()) : lastRewardPos);
  text.object->SetActive(true);
  Vec3 start = text.object->transform.localPosition();
  float moreLines = std::max(0.f, float(std::ranges::count(text.text(), '\n')) - 2);  // these make the text higher than usual
  start.y = std::min(start.y, highest - moreLines * text.fontSize() * 1.2f);
  Tween(text, 0, 1, seconds, [&text, start](float t) {
    Colour colour = text.color();
    colour.a = std::min(1.f, 1.5f - 1.5f * t);
    text.SetColor(colour);
    text.object->transform.SetLocalPosition(start + Vec3(0, height * t * t, 0));
  }).Then([&text] { text.object->SetActive(false); });
}
