#pragma once
#include "engine/render/world/Camera.h"
#include "game/base/Injector.h"
#include "game/contracts/IProfilePictures.h"
#include "game/figures/trainer/Character.h"

/// Takes pictures of trainers' heads, with a trainer and a camera of its own, far away from any stage. There is one for the whole
/// game.
class CharacterHeadshotHelper : public Component, public ITrainerPortraits {
 public:
  using Interfaces = Implements<ITrainerPortraits>;
  Task<Asset<Sprite>> GetCharacterHeadshot(std::string playerId, Skin skin, Outfit outfit) override;
  static std::string GetHash(const Skin& skin, const Outfit& outfit);

 private:
  Task<Asset<Sprite>> TakeCharacterHeadshot(Skin skin, Outfit outfit, size_t ground);
  void AimCamera() const;
  Task<Asset<Sprite>> TakePhoto(size_t ground);

  Ref<IProfilePictureCacheService> m_profilePictureCacheService;
  Ref<Character> m_character;
  Ref<Camera> camera;
  int resWidth = 256, resHeight = 256;
  int antiAlias = 4;
  Vec3 positionOffset{0, 0, -2}, lookAtOffset{0, 0, 0};  // from the bone of the head
  Turns m_turns;
  COMPONENT(CharacterHeadshotHelper, Component,
            FIELDS(camera, resWidth, resHeight, antiAlias, positionOffset, lookAtOffset) NAMED(m_character, "character")
                INJECTED(m_profilePictureCacheService))
};
