#include "game/battle-view/hud/BattleClocks.h"

#include "engine/animation/Tween.h"
#include "game/base/AudioManager.h"
#include "game/base/GameEvents.h"
#include "game/data/LocalizationManager.h"

void UIWaitingForPlayersCountdown::OnUpdate(float seconds) {
  m_timeLeft -= seconds;
  int left = std::max(0, RoundToInt(m_timeLeft));
  if (std::exchange(m_secondsShown, left) != left) text->SetText(GetLocalizedValueFormat(key, left));
}

void UICountdown::OnUpdate(float) {
  if (!m_battle || m_battle->CurrentState() != BattleStates::COUNTDOWN) return;
  float time = std::min(float(m_battle->TimeInCurrentState()), Battle::TIME_IN_COUNTDOWN - 0.01f);
  object->Get<ClipPlayer>()->Show("Count", time / Battle::TIME_IN_COUNTDOWN);
  if (std::exchange(m_step, int(time)) != int(time)) AudioManager::Instance().PlayOneShot("CountdownStep");
}

void UIBattleTimer::OnUpdate(float) {
  if (!m_battle) return;
  float left = std::max(0.f, float(m_battle->BattleDuration()) - m_battle->CurrentBattleTime());
  if (int(left) == m_secondsShown) return;
  bool isRunning = m_secondsShown >= 0 && m_battle->IsFighting();
  m_secondsShown = int(left);
  text->SetText(FormatText("{0}:{1:00}", m_secondsShown / 60, m_secondsShown % 60));
  text->SetColor(m_battle->SecondsUntilLate() < 0 ? Colour{0.88f, 0.21f, 0.29f, 1} : Colour{0.3f, 0.2f, 0.35f, 1});
  if (m_secondsShown >= 10 || !isRunning) return;
  AudioManager::Instance().PlayOneShot("ClockBeat");
  ScaleTo(*text->object, Vec3(1.2f), 0.12f).ThereAndBack();
}

void UIConnectionIcon::OnCreate() {
  GameEvents().ConnectionQualityChanged.Connect(
      this, [this](ConnectionQuality quality, NetErrorCode) { m_isUnreliable = quality == ConnectionQuality::UNRELIABLE; });
}

/// Warns if the battle's time, which the server sends, stands still during a fight.
void UIConnectionIcon::OnUpdate(float seconds) {
  constexpr float longestSilence = 2;
  bool isRunning = m_battle && m_battle->IsFighting() && !m_battle->Isfrozen();
  float time = isRunning ? m_battle->CurrentBattleTime() : -1;
  m_silence = std::exchange(m_lastTime, time) == time && isRunning ? m_silence + seconds : 0;
  object->Get<CanvasGroup>()->SetAlpha(m_isUnreliable || m_silence > longestSilence ? 1 : 0);
}
