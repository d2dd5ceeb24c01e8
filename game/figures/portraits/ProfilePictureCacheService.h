#pragma once
#include <algorithm>
#include <vector>

#include "game/base/Injector.h"
#include "game/contracts/IProfilePictures.h"

/// Keeps the pictures that came last: each opponent brings a picture, and a player may meet thousands.
class ProfilePictureCacheService : public Owner, public IProfilePictureCacheService {
 public:
  using Interfaces = Implements<IProfilePictureCacheService>;

  Asset<Sprite> TryGetProfilePictureByPlayerId(const std::string& playerId) const override {
    return Find(m_playerIdCache, playerId);
  }
  Asset<Sprite> TryGetProfilePictureByHash(const std::string& hash) const override { return Find(m_hashCache, hash); }
  void CacheProfilePicture(const std::string& playerId, Asset<Sprite> picture) override {
    Keep(m_playerIdCache, playerId, std::move(picture));
  }
  void CacheProfilePicture(const std::string& playerId, const std::string& hash, Asset<Sprite> picture) override {
    Keep(m_playerIdCache, playerId, picture);
    Keep(m_hashCache, hash, std::move(picture));
  }
  void ClearCache() override {
    m_playerIdCache.clear();
    m_hashCache.clear();
  }

 private:
  static constexpr size_t mostPictures = 100;                           // each takes 256 KB
  using Pictures = std::vector<std::pair<std::string, Asset<Sprite>>>;  // the oldest first
  static Asset<Sprite> Find(const Pictures& pictures, const std::string& key) {
    auto found = std::ranges::find(pictures, key, &Pictures::value_type::first);
    return found == pictures.end() ? Asset<Sprite>() : found->second;
  }
  static void Keep(Pictures& pictures, const std::string& key, Asset<Sprite> picture) {
    std::erase_if(pictures, [&](auto& kept) { return kept.first == key; });
    if (pictures.size() == mostPictures) pictures.erase(pictures.begin());
    pictures.emplace_back(key, std::move(picture));
  }
  Pictures m_playerIdCache, m_hashCache;
};
