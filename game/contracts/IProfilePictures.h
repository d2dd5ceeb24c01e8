#pragma once
// Pictures of trainers. They are drawn from a trainer's look, kept in memory, and stored so that other players can see them.
#include "engine/render/Sprite.h"
#include "game/records/trainer/TrainerLook.h"

/// Draws trainers' heads.
class ITrainerPortraits {
 public:
  virtual ~ITrainerPortraits() = default;
  /// Draws each look only once. Empty if it fails.
  virtual Task<Asset<Sprite>> GetCharacterHeadshot(std::string playerId, Skin skin, Outfit outfit) = 0;
};

/// Keeps the pictures for the whole run. They can be found by player or by look.
class IProfilePictureCacheService {
 public:
  virtual ~IProfilePictureCacheService() = default;
  virtual Asset<Sprite> TryGetProfilePictureByPlayerId(const std::string& playerId) const = 0;
  /// LookHash.h makes this hash.
  virtual Asset<Sprite> TryGetProfilePictureByHash(const std::string& SkinAndOutfitHash) const = 0;
  virtual void CacheProfilePicture(const std::string& playerId, Asset<Sprite> profilePicture) = 0;
  virtual void CacheProfilePicture(const std::string& playerId, const std::string& skinAndOutfitHash,
                                   Asset<Sprite> profilePicture) = 0;
  virtual void ClearCache() = 0;
};

/// The server that stores the pictures of all players.
class IProfilePictureService {
 public:
  virtual ~IProfilePictureService() = default;
  /// There is a newer picture of this player.
  Signal<std::string> OnPictureChangedEvent;
  /// Stores the picture of the player who is logged in. False if the server hasn't got it. Throws if the picture can't be
  /// encoded.
  virtual Task<bool> SaveProfilePicture(Asset<Sprite> picture, std::string playerId) = 0;
  /// Gives the default picture if the player has none.
  virtual Task<Asset<Sprite>> GetProfilePictureSprite(std::string playerId) = 0;
  virtual Asset<Sprite> GetDefaultPicture() = 0;
};
