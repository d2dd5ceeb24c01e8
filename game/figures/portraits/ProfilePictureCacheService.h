#pragma once
#include <map>

#include "game/base/Injector.h"
#include "game/contracts/IProfilePictures.h"

class ProfilePictureCacheService : public Owner, public IProfilePictureCacheService {
 public:
  using Interfaces = Implements<IProfilePictureCacheService>;

  Asset<Sprite> TryGetProfilePictureByPlayerId(const std::string& playerId) const override {
    return Find(m_playerIdCache, playerId);
  }
  Asset<Sprite> TryGetProfilePictureByHash(const std::string& hash) const override { return Find(m_hashCache, hash); }
  void CacheProfilePicture(const std::string& playerId, Asset<Sprite> picture) override {
    m_playerIdCache[playerId] = std::move(picture);
  }
  void CacheProfilePicture(const std::string& playerId, const std::string& hash, Asset<Sprite> picture) override {
    m_hashCache[hash] = m_playerIdCache[playerId] = std::move(picture);
  }
  void ClearCache() override {
    m_playerIdCache.clear();
    m_hashCache.clear();
  }

 private:
  using Pictures = std::map<std::string, Asset<Sprite>>;
  static Asset<Sprite> Find(const Pictures& pictures, const std::string& key) {
    auto found = pictures.find(key);
    return found == pictures.end() ? Asset<Sprite>() : found->second;
  }
  Pictures m_playerIdCache, m_hashCache;
};
