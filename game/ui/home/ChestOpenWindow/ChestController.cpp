#include "game/ui/home/ChestOpenWindow/ChestController.h"

#include "engine/animation/Tween.h"
#include "engine/ui/Label.h"
#include "game/base/AudioManager.h"

void ChestController::Begin(Vec3 from, float trembleSeconds) {
  constexpr float flightSeconds = 0.36f, trembleClipSeconds = 1.08f;
  Vec3 start = m_way->parent()->transform.ToLocal(from), end = m_way->transform.localPosition();
  m_way->transform.SetLocalPosition(start);
  Ref<Object> way = m_way;
  Tween(*this, 0, 1, flightSeconds, [=](float t) {
    way->transform.SetLocalPosition(start + (end - start) * t);
  }).SetEase(Ease::OutQuad);
  m_animator->Set("Hurry", trembleClipSeconds / trembleSeconds);
}

Task<> ChestController::PlayJumpAnimation() {
  m_animator->Set("Touch", 1);
  co_await Milliseconds(50);
  m_animator->Set("Touch", 0);
}

void ChestController::Hurry() {
  m_animator->Set("Hurry", 6);
  m_animator->speed = 2;
}

void ChestController::ShowCount(int left) {
  m_badge->SetActive(left > 0);
  if (left > 0) m_badge->Below<Label>()->SetText(std::to_string(left));
}

void ChestController::AnimationEvent_OnChestSpawn() { AudioManager::Instance().PlayOneShot("ChestSpawn"); }
/// If the player taps, the chest trembles again before the last sound has ended.
void ChestController::AnimationEvent_OnTremble() {
  if (!m_rattle || !m_rattle->Playing()) m_rattle = AudioManager::Instance().Play("ChestTremble", object);
}
void ChestController::AnimationEvent_OnChestOpen() {
  constexpr float brief = 0.05f;  // in seconds; without this fade one would hear a click
  AudioManager::Instance().FadeOutAudioSource(m_rattle, brief);
  AudioManager::Instance().PlayOneShot("ChestOpen");
}
void ChestController::AnimationEvent_OnBounce() { AudioManager::Instance().PlayOneShot("ChestBounce"); }
