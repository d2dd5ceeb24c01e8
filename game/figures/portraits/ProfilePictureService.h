#pragma once
#include <map>

#include "engine/net/Http.h"
#include "game/contracts/IOnlineService.h"
#include "game/contracts/IProfilePictures.h"
#include "game/data/UserData.h"

/// What both stores do alike.
class ProfilePictureService : public Owner, public IProfilePictureService {
 public:
  using Interfaces = Implements<IProfilePictureService>;
  Asset<Sprite> GetDefaultPicture() override;

 protected:
  /// Fails when there are no pixels.
  static Task<std::string> EncodeToPNG(Asset<Sprite> picture);
  /// None for what is no picture.
  static Task<Asset<Sprite>> Decode(std::string png);
  /// Ids come from other players: nothing in them may lead elsewhere.
  static std::string FileNameOf(const std::string& playerId);
};

/// Uploads the local player's picture, and downloads everybody's.
class BackendProfilePictureService : public ProfilePictureService {
 public:
  Task<bool> SaveProfilePicture(Asset<Sprite> picture, std::string playerId) override;
  /// What the store has answered stays for the run, also that there is none.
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

/// Keeps pictures on this device alone.
class FileProfilePictureService : public ProfilePictureService {
 public:
  Task<bool> SaveProfilePicture(Asset<Sprite> picture, std::string playerId) override;
  Task<Asset<Sprite>> GetProfilePictureSprite(std::string playerId) override;

 private:
  std::map<std::string, Asset<Sprite>> spriteCache;
  DESCRIBE(FileProfilePictureService, Nothing, )
};

/// The store that GameConfig names; one for the run. An unknown name is reported and gives the backend's.
class ProfilePictureServiceHelper {
 public:
  static Ref<ProfilePictureService> Instance();
  /// Fills what the chosen one needs, anew with each menu.
  static void Inject(Injector& injector);
  /// The next use asks GameConfig again.
  static void Destroy();
};
