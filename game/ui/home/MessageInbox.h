#pragma once
#include "game/contracts/IGameUIFacade.h"
#include "game/contracts/IOnlineService.h"
#include "game/data/UserData.h"

/// Shows the messages in the player's inbox, the last one first, and removes those that the player has seen.
class MessageInbox : public Owner {
 public:
  Task<> ShowAll();

 private:
  Task<bool> Show(PlayerInboxMessage message);
  Task<> Remove(std::vector<std::string> chestIds);

  Ref<UserData> m_userData;
  Ref<IOnlineService> m_onlineService;
  Ref<IGameUIFacade> m_uiFacade;
  DESCRIBE(MessageInbox, Nothing, INJECTED(m_userData, m_onlineService, m_uiFacade))
};
