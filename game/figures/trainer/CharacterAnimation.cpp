#include "game/figures/trainer/CharacterAnimation.h"

#include "game/data/MainMenuManager.h"

/// If the face is in this state already, it goes on, so that each trainer blinks at its own time.
void CharacterAnimation::PlayFace(std::string statename) {
  Object* face = m_character->FaceTransform();
  Animator* animator = face ? face->Get<Animator>() : nullptr;
  if (animator && animator->State().state != statename) animator->Play(statename);
}

void CharacterAnimation::OnUpdate(float gameSeconds) {
  Animator* animator = m_character->Animator();
  if (!AllowWalkAnimation || !animator || gameSeconds <= 0) return;
  Vec3 position = object->transform.position();
  Vec3 velocity = (position - std::exchange(m_lastFramePosition, position)) / gameSeconds;
  m_currentSpeedLerped = MoveTowards(m_currentSpeedLerped, velocity, 1 / m_speedSmoothFactor);
  Vec3 own = glm::inverse(object->transform.rotation()) * m_currentSpeedLerped;
  bool isMoving = glm::length(own) > 0.05f;
  animator->Set("Moving", isMoving);
  if (isMoving) animator->Set("MoveZ", own.z / m_maxSpeed);
}

void TrainerForAssetPreload::OnCreate() {
  if (m_injector) m_userData = m_injector->TryGet<UserData>();
  MainMenuManager::OnUserDaraParsedEvent.Connect(this, [this] { OnUserDataParsed(); });
  if (m_userData) m_userData->OnUserdDataChangedEvent.Connect(this, [this] { OnUserDataParsed(); });
  OnUserDataParsed();
}

void TrainerForAssetPreload::OnUserDataParsed() {
  CharacterConfig look = m_userData ? m_userData->CharacterConfig : CharacterConfig();
  if (m_shown == look) return;
  m_shown = look;
  std::shared_ptr<Outfit> outfit = look.GetCurrentOutfit();
  object->Get<Character>()->Initialize(look.Skin, outfit ? *outfit : Outfit()).Forget();
}
