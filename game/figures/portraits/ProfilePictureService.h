#pragma once
#include <map>

#include "engine/net/Http.h"
#include "game/contracts/IOnlineService.h"
#include "game/contracts/IProfilePictures.h"
#include "game/data/UserData.h"

/// What both kinds of storage have in common.
class ProfilePictureService : public Owner, public IProfilePictureService {
 public:
  using Interfaces = Implements<IProfilePictureService>;
  Asset<Sprite> GetDefaultPicture() override;

 protected:
  /// Throws if the picture has no pixels.
  static Task<std::string> EncodeToPNG(Asset<Sprite> picture);
  /// Empty if this is no picture.
  static Task<Asset<Sprite>> Decode(std::string png);
  /// Makes the name of a file from a player's id. As ids come from other players, nothing in them may lead to another folder.
  static std::string FileNameOf(const std::string& playerId);
};

/// Uploads the local player's picture, and downloads everybody's.
class BackendProfilePictureService : public ProfilePictureService {
 public:
  Task<bool> SaveProfilePicture(Asset<Sprite> picture, std::string playerId) override;
  /// The cache keeps each answer, also that a player has no picture.
  Task<Asset<Sprite>> GetProfilePictureSprite(std::string playerId) override;

 private:
  /// In the session of this moment.
  Task<HttpAnswer> Upload(std::string png);
  static std::string DownloadAddress(const std::string& playerId);

  Ref<UserData> m_userData;
  Ref<IOnlineService> m_onlineService;
  Ref<IProfilePictureCacheService> m_profilePictureCacheService;
  DESCRIBE(BackendProfilePictureService, Nothing, INJECTED(m_userData, m_onlineService, m_profilePictureCacheService))
};

/// Keeps pictures only on this device.
class FileProfilePictureService : public ProfilePictureService {
 public:
  Task<bool> SaveProfilePicture(Asset<Sprite> picture, std::string playerId) override;
  Task<Asset<Sprite>> GetProfilePictureSprite(std::string playerId) override;

 private:
  std::map<std::string, Asset<Sprite>> spriteCache;
};
