#pragma once
#include "game/data/PlayerProfileService.h"

/// Whose profile the screen shows: whoever opens it asks for it first. None asked for: the local player's.
struct UIPlayerProfileDataTask : Owner {
  std::string playerId;
  ::Task<std::optional<PlayerProfileData>> Task;
};

/// Asks for what the menu shows of a player.
class PlayerProfileController : public Owner {
 public:
  /// None when it can't be had.
  Task<std::optional<PlayerProfileData>> RetrievePlayerProfile(std::string playerId) {
    return m_playerProfileService->RetrieveProfileData(std::move(playerId));
  }

 private:
  Ref<IPlayerProfileService> m_playerProfileService;
  DESCRIBE(PlayerProfileController, Nothing, INJECTED(m_playerProfileService))
};
