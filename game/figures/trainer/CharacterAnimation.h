#pragma once
#include "game/data/UserData.h"
#include "game/figures/trainer/Character.h"

/// Beside a character: lets it walk when it is moved about, and changes its mood.
class CharacterAnimation : public Component {
 public:
  bool AllowWalkAnimation = false;
  /// Plays a state of the body's machine.
  void PlayAnimation(std::string statename) { m_character->PlayAnimation(statename); }
  /// Plays a state of the face's machine. Clips of the body call this.
  void PlayFace(std::string statename);

 protected:
  void OnCreate() override { m_character = object->Get<Character>(); }
  void OnUpdate(float gameSeconds) override;

 private:
  float m_speedSmoothFactor = 0.1f;
  float m_maxSpeed = 5;
  Ref<Character> m_character;
  Vec3 m_lastFramePosition{0, 0, 0}, m_currentSpeedLerped{0, 0, 0};
  COMPONENT(CharacterAnimation, Component,
            FIELDS(AllowWalkAnimation) NAMED(m_speedSmoothFactor, "speedSmoothFactor") NAMED(m_maxSpeed, "maxSpeed")
                CALLS(PlayAnimation, PlayFace))
};

/// Dresses the character beside it like the player, whenever the player's look changes. So the player's clothes are already
/// loaded when others show them.
class TrainerForAssetPreload : public Component {
 public:
  void OnUserDataParsed();

 protected:
  void OnCreate() override;

 private:
  Ref<Injector> m_injector;
  Ref<UserData> m_userData;  // null if there is no player, as in the gallery: then it wears what everybody begins with
  std::optional<CharacterConfig> m_shown;
  COMPONENT(TrainerForAssetPreload, Component, INJECTED(m_injector))
};
