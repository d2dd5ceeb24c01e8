#pragma once
#include "game/contracts/IGameUIFacade.h"
#include "game/contracts/IRewardEventQueue.h"
#include "game/data/UserData.h"

/// Opens chests one after another, each when the last one's window has closed. The rewards' effects are all played at the end.
class ResidualChestsAutoOpener : public Owner {
 public:
  /// Opens chests that were bought, but never opened. A season's chest isn't among them, as it has its own popup.
  Task<> AutoOpenAllResidualChests(Ref<Object> instigator);
  /// Opens the player's chests with these ids, and skips unknown ones.
  Task<> OpenChests(std::vector<std::string> itemInstanceIds, Ref<Object> instigator);

 private:
  std::vector<std::string> ResidualChests() const;
  Ref<UserData> m_userData;
  Ref<IGameUIFacade> m_uiFacade;
  Ref<IRewardEventQueue> m_rewardEventQueue;
  DESCRIBE(ResidualChestsAutoOpener, Nothing, INJECTED(m_userData, m_uiFacade, m_rewardEventQueue))
};
