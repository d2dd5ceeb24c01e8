#include "game/battle-view/hud/UIBar.h"

void UIBarDamageMarker::OnDamage(float before, float after) {
  if (after >= before) return;
  bool isHeavy = before - after >= burstThreshold;
  m_speed = isHeavy ? burstSpeed : normalSpeed;
  if (isHeavy) m_delay = burstDelay;
  if (!std::exchange(m_isShowing, true)) marker->SetFillAmount(before);
  m_goal = after;
}

void UIBarDamageMarker::Clear() {
  m_isShowing = false;
  marker->SetFillAmount(0);
}

void UIBarDamageMarker::OnUpdate(float seconds) {
  if (!m_isShowing) return;
  if (m_delay > 0) {
    m_delay -= seconds;
    return;
  }
  marker->SetFillAmount(std::max(m_goal, marker->fillAmount() - m_speed * seconds));
  m_isShowing = marker->fillAmount() > m_goal;
}

void UIBar::Init(std::function<Amount()> source) {
  m_source = std::move(source);
  UpdateValues();
}

void UIBar::UpdateValues() {
  if (m_damageMarker) m_damageMarker->Clear();
  m_shown = {-1, -1};
  if (m_source) ShowAmount(m_source());
}

void UIBar::OnUpdate(float) {
  if (!m_source) return;
  Amount amount = m_source();
  if (amount == m_shown) return;
  float before = m_share;
  ShowAmount(amount);
  if (m_damageMarker) m_damageMarker->OnDamage(before, m_share);
}

void UIBar::ShowAmount(Amount amount) {
  m_shown = amount;
  float share = amount.max > 0 ? Clamp01(amount.value / amount.max) : 0;
  if (invertValue) share = 1 - share;
  m_share = share > 0 ? leastShown + (1 - leastShown) * share : 0;
  barImage->SetFillAmount(m_share);
  if (valueText) valueText->SetText(std::to_string(int(amount.value)));
}
