#include "game/ui/framework/widgets/UIAnimatedProgressBar.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/Format.h"
#include "game/base/AudioManager.h"
#include "game/ui/framework/widgets/MovingEffects.h"

void UIAnimatedProgressBar::OnCreate() {
  m_normalSprite = m_bar->sprite();
  if (m_icon) m_normalIcon = m_icon->sprite();
  m_scale = object->transform.localScale();
}

void UIAnimatedProgressBar::Initialize(int value, int max, bool enableTickSound, bool enableCompletionSound) {
  m_text.clear();
  m_tickSoundEnabled = enableTickSound;
  m_completionSoundEnabled = enableCompletionSound;
  if (std::exchange(m_fill, std::nullopt)) object->transform.SetLocalScale(m_scale);  // it may be trembling
  m_shownValue.reset();
  m_wasFull = false;
  m_maxValue = float(max);
  m_curValue = float(value);
  ShowLevelIcon();
}

void UIAnimatedProgressBar::SetText(std::string text) {
  m_text = std::move(text);
  m_shownValue.reset();
}

void UIAnimatedProgressBar::AddValue(int amount, float time, float delay) {
  if (m_fill) return;
  m_fill = Fill{m_curValue, float(amount), std::max(time, 0.001f), delay};
  object->SetActive(true);
}

void UIAnimatedProgressBar::OnUpdate(float seconds) {
  if (m_fill) Move(seconds);
  if (m_shownValue != m_curValue) Refresh();
}

void UIAnimatedProgressBar::Move(float seconds) {
  constexpr float tickSeconds = 0.05f;
  Fill& fill = *m_fill;
  fill.delay -= seconds;
  if (fill.delay > 0) return;
  fill.passed = std::min(fill.passed + seconds, fill.seconds);
  if (m_tickSoundEnabled && fill.passed >= fill.nextTick) {
    fill.nextTick = fill.passed + tickSeconds;
    float share = m_maxValue > 0 ? std::clamp(m_curValue / m_maxValue, 0.f, 1.f) : 1;
    AudioManager::Instance().Play("ExpTick", nullptr, 1, std::exp2(share));  // the pitch tells how full the bar is
  }
  m_curValue = std::max(0.f, fill.from + fill.amount * (fill.passed / fill.seconds));  // ends exactly at the right value
  bool isOver = fill.passed == fill.seconds;
  float tremble = isOver ? 0 : 0.0315f * std::sin((fill.seconds - fill.passed) * 100 * std::numbers::pi_v<float>);
  object->transform.SetLocalScale(m_scale * (1 + tremble));
  if (isOver) m_fill.reset();
}

void UIAnimatedProgressBar::Refresh() {
  bool isFirst = !m_shownValue, isFull = m_curValue >= m_maxValue;
  m_shownValue = m_curValue;
  m_valueText->SetText(m_text.empty() ? FormatText(m_textFormat, int(m_curValue), int(m_maxValue)) : m_text);
  m_bar->SetSprite(isFull && m_fullSprite ? m_fullSprite : m_normalSprite);
  if (m_icon) m_icon->SetSprite(isFull && m_fullIcon ? m_fullIcon : m_normalIcon);
  if (auto* jump = m_icon ? m_icon->object->Get<UIEffectJumpAnimation>() : nullptr) jump->SetEffectFactor(isFull ? 255 : 0);
  object->Get<Slider>()->Show(m_maxValue > 0 ? std::clamp(m_curValue / m_maxValue, 0.f, 1.f) : 1);
  if (isFull && !m_wasFull && !isFirst && m_completionSoundEnabled) AudioManager::Instance().PlayOneShot("LevelCompleted");
  m_wasFull = isFull;
}

void UIAnimatedProgressBar::SetLevelIcon(bool shown) {
  if (m_icon) m_icon->object->SetActive(shown);
}

void UIAnimatedProgressBar::SetGraphics(bool shown) {
  for (Object* child : object->Children())
    for (Graphic* graphic : child->AllBelow<Graphic>(true)) graphic->SetEnabled(shown);
}
