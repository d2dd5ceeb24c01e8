#pragma once
// Pictures of trainers: rendered from a look, kept for the run, and stored for other players to see.
#include "engine/render/Sprite.h"
#include "game/records/trainer/TrainerLook.h"

/// Renders the heads of trainers.
class ITrainerPortraits {
 public:
  virtual ~ITrainerPortraits() = default;
  /// The same look is rendered once. None after a failure.
  virtual Task<Asset<Sprite>> GetCharacterHeadshot(std::string playerId, Skin skin, Outfit outfit) = 0;
};

/// Pictures by player and by look, for the whole run.
class IProfilePictureCacheService {
 public:
  virtual ~IProfilePictureCacheService() = default;
  virtual Asset<Sprite> TryGetProfilePictureByPlayerId(const std::string& playerId) const = 0;
  /// `SkinAndOutfitHash`: see LookHash.h.
  virtual Asset<Sprite> TryGetProfilePictureByHash(const std::string& SkinAndOutfitHash) const = 0;
  virtual void CacheProfilePicture(const std::string& playerId, Asset<Sprite> profilePicture) = 0;
  virtual void CacheProfilePicture(const std::string& playerId, const std::string& skinAndOutfitHash,
                                   Asset<Sprite> profilePicture) = 0;
  virtual void ClearCache() = 0;
};

/// Where all players' pictures are stored.
class IProfilePictureService {
 public:
  virtual ~IProfilePictureService() = default;
  /// There is a newer one of that player.
  Signal<std::string> OnPictureChangedEvent;
  /// Of the logged-in player. False when it didn't arrive; fails for a picture that can't be encoded.
  virtual Task<bool> SaveProfilePicture(Asset<Sprite> picture, std::string playerId) = 0;
  /// The default one for a player without.
  virtual Task<Asset<Sprite>> GetProfilePictureSprite(std::string playerId) = 0;
  virtual Asset<Sprite> GetDefaultPicture() = 0;
};
