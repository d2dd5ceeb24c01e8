#pragma once
#include "game/data/PlayerProfileService.h"
#include "game/ui/profile/PlayerProfileScreen/UIPlayerProfileData.h"

/// Whose profile the screen shows: whoever opens it asks for it first. None asked for: the local player's.
struct UIPlayerProfileDataTask : Owner {
  std::string playerId;
  ::Task<std::optional<UIPlayerProfileData>> Task;
};

/// Asks for what the menu shows of a player.
class PlayerProfileController : public Owner {
 public:
  /// None when it can't be had.
  Task<std::optional<UIPlayerProfileData>> RetrievePlayerProfile(std::string playerId) {
    std::optional<PlayerProfileData> profile = co_await m_playerProfileService->RetrieveProfileData(std::move(playerId));
    co_return profile ? std::optional(PlayerProfileDataConverter::Convert(*profile)) : std::nullopt;
  }

 private:
  Ref<IPlayerProfileService> m_playerProfileService;
  DESCRIBE(PlayerProfileController, Nothing, INJECTED(m_playerProfileService))
};
