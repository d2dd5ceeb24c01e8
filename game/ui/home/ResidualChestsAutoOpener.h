#pragma once
#include "game/contracts/IGameUIFacade.h"
#include "game/contracts/IRewardEventQueue.h"
#include "game/data/UserData.h"

/// Opens chests one after the other, each when the last one's window has closed; the effects of all play together at the end.
class ResidualChestsAutoOpener : public Owner {
 public:
  /// Those that were bought and never opened. A season's reward has a popup of its own.
  Task<> AutoOpenAllResidualChests(Ref<Object> instigator);
  /// Chests of the player, by their items; unknown ones are skipped.
  Task<> OpenChests(std::vector<std::string> itemInstanceIds, Ref<Object> instigator);

 private:
  std::vector<std::string> ResidualChests() const;
  Ref<UserData> m_userData;
  Ref<IGameUIFacade> m_uiFacade;
  Ref<IRewardEventQueue> m_rewardEventQueue;
  DESCRIBE(ResidualChestsAutoOpener, Nothing, INJECTED(m_userData, m_uiFacade, m_rewardEventQueue))
};
