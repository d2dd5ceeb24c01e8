#pragma once
#include "game/data/PlayerProfileService.h"

/// Whose profile the screen shows: whoever opens it asks for it first. None asked for: the local player's.
struct UIPlayerProfileDataTask : Owner {
  std::string playerId;
  ::Task<std::optional<PlayerProfileData>> Task;
};
