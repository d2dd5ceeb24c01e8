#pragma once
#include "engine/assets/AssetStore.h"
#include "game/base/Injector.h"
#include "game/contracts/IProfilePictures.h"

/// For the gallery and for tests: every player has one of the drawn pictures.
class SamplePictures : public Owner, public IProfilePictureService {
 public:
  using Interfaces = Implements<IProfilePictureService>;
  Task<bool> SaveProfilePicture(Asset<Sprite>, std::string) override { return DoneTask(true); }
  Task<Asset<Sprite>> GetProfilePictureSprite(std::string playerId) override {
    return DoneTask(Assets().Now<Sprite>("Art/Trainers/trainer_" + std::to_string(std::hash<std::string>()(playerId) % 4)));
  }
  Asset<Sprite> GetDefaultPicture() override { return Assets().Now<Sprite>("Art/Trainers/trainer_generic"); }
};
