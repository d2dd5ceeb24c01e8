#include "game/ui/framework/widgets/CustomButton.h"

#include <cmath>
#include <numbers>

#include "game/base/AudioManager.h"

void PressFeedback::OnCreate() {
  if (!scaled) scaled = object;
  m_initialScale = scaled->transform.localScale();
  m_control = object->Get<Control>();
}

void PressFeedback::OnPointerDown(const PointerEvent&) {
  if (!enableAnimation || !IsOpen()) return;
  m_animatingRelease = false;
  m_wasPressed = true;
  m_t = 0;
  BeginMove();
}

void PressFeedback::OnPointerUp(const PointerEvent& event) {
  if (enableAnimation) {
    m_animatingPress = false;
    m_wasReleased = true;
    m_t = 0.5f;
    BeginMove();
  }
  if (event.clicks && !IsOpen() && m_control->LooksGrey()) Refuse();
  if (!event.clicks || !IsOpen() || !enableSound) return;
  AudioManager::Instance().PlayOneShot(clickAudioClipName.empty() ? "ButtonClick" : clickAudioClipName);
}

void PressFeedback::OnDisable() {
  if ((m_t == 0 && !m_wasPressed) || object->IsEnding()) return;
  m_wasPressed = m_wasReleased = m_animatingPress = m_animatingRelease = false;
  m_t = 0;
  ShowScale();
}

void PressFeedback::Refuse() {
  if (m_refusal.Running()) return;
  AudioManager::Instance().PlayOneShot("SkillUnavailable");
  Quat rest = scaled->transform.localRotation();
  m_refusal = Tween(*this, 0, 1, 0.32f, [this, rest](float time) {
    float turn = 4 * std::sin(time * 6 * std::numbers::pi_v<float>) * (1 - time);
    scaled->transform.SetLocalRotation(rest * TurnAbout({0, 0, 1}, turn));
  });
}

void PressFeedback::BeginMove() {
  if (m_move.Done()) m_move = Move();
}

Task<> PressFeedback::Move() {
  while (Moves()) {
    for (int steps = m_steps.Take(); steps > 0; steps--) Step();
    co_await NextFrame();
  }
}

void PressFeedback::Step() {
  if (std::exchange(m_wasPressed, false))
    m_animatingPress = true;
  else if (std::exchange(m_wasReleased, false))
    m_animatingRelease = true;

  if (m_animatingRelease) {
    m_t += m_steps.length * scaleSpeed;
    if (m_t <= 1) {
      ShowScale();
    } else {
      m_animatingRelease = false;
      m_t = 0;
    }
  }
  if (m_animatingPress) {
    m_t += m_steps.length * scaleSpeed;
    if (m_t > 0.5f) {
      m_t = 0.5f;
      m_animatingPress = false;
    }
    ShowScale();
  }
}

void PressFeedback::ShowScale() {
  if (!scaleOnPressed.keys.empty() && scaled) scaled->transform.SetLocalScale(m_initialScale * scaleOnPressed.At(m_t));
}
