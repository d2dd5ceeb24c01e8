#pragma once
#include "game/data/PlayerProfileService.h"
#include "game/ui/profile/PlayerProfileScreen/UIPlayerProfileData.h"

/// The player whose profile the screen shows. Set this before the screen opens. If it is empty, the screen shows the local
/// player.
struct UIPlayerProfileDataTask : Owner {
  std::string playerId;
  ::Task<std::optional<UIPlayerProfileData>> Task;
};

/// Loads players' profiles for the menu.
class PlayerProfileController : public Owner {
 public:
  /// Empty if the profile can't be loaded.
  Task<std::optional<UIPlayerProfileData>> RetrievePlayerProfile(std::string playerId) {
    std::optional<PlayerProfileData> profile = co_await m_playerProfileService->RetrieveProfileData(std::move(playerId));
    co_return profile ? std::optional(PlayerProfileDataConverter::Convert(*profile)) : std::nullopt;
  }

 private:
  Ref<IPlayerProfileService> m_playerProfileService;
  DESCRIBE(PlayerProfileController, Nothing, INJECTED(m_playerProfileService))
};
