#pragma once
#include "game/base/ExpiringCache.h"
#include "game/contracts/IOnlineService.h"
#include "game/data/PlayerProfileData.h"

/// Loads what players can see of each other.
class IPlayerProfileService {
 public:
  virtual ~IPlayerProfileService() = default;
  /// Empty if the profile can't be loaded.
  virtual Task<std::optional<PlayerProfileData>> RetrieveProfileData(std::string playerId) = 0;
};

/// Makes the local player's profile from UserData each time. Others come from the backend, and are kept for some minutes.
class PlayerProfileService : public Owner, public IPlayerProfileService {
 public:
  using Interfaces = Implements<IPlayerProfileService>;
  static constexpr float PLAYER_PROFILE_CACHE_ENTRY_LIFETIME = 5;  // in minutes
  static constexpr uint32_t PLAYER_PROFILE_CACHE_MAX_SIZE = 1000;

  Task<std::optional<PlayerProfileData>> RetrieveProfileData(std::string playerId) override;

 private:
  PlayerProfileData OwnProfile() const;

  Ref<UserData> m_userData;
  Ref<IOnlineService> m_onlineService;
  ExpiringCache<PlayerProfileData> m_playerProfilesCache{PLAYER_PROFILE_CACHE_MAX_SIZE, PLAYER_PROFILE_CACHE_ENTRY_LIFETIME};
  DESCRIBE(PlayerProfileService, Nothing, INJECTED(m_userData, m_onlineService))
};
