#pragma once
#include "game/base/ExpiringCache.h"
#include "game/contracts/IOnlineService.h"
#include "game/data/PlayerProfileData.h"

/// What players show each other.
class IPlayerProfileService {
 public:
  virtual ~IPlayerProfileService() = default;
  /// None when it can't be had.
  virtual Task<std::optional<PlayerProfileData>> RetrieveProfileData(std::string playerId) = 0;
};

/// The local player's profile is made of UserData each time; others come from the backend, and stay for some minutes.
class PlayerProfileService : public Owner, public IPlayerProfileService {
 public:
  using Interfaces = Implements<IPlayerProfileService>;
  static constexpr float PLAYER_PROFILE_CACHE_ENTRY_LIFETIME = 5;  // minutes
  static constexpr uint32_t PLAYER_PROFILE_CACHE_MAX_SIZE = 1000;

  Task<std::optional<PlayerProfileData>> RetrieveProfileData(std::string playerId) override;

 private:
  PlayerProfileData OwnProfile() const;

  Ref<UserData> m_userData;
  Ref<IOnlineService> m_onlineService;
  ExpiringCache<PlayerProfileData> m_playerProfilesCache{PLAYER_PROFILE_CACHE_MAX_SIZE, PLAYER_PROFILE_CACHE_ENTRY_LIFETIME};
  DESCRIBE(PlayerProfileService, Nothing, INJECTED(m_userData, m_onlineService))
};
