#pragma once
#include "game/contracts/IOnlineService.h"
#include "game/data/UserData.h"

/// Brings what the player has changed to the backend, and doesn't rest before it is there. Lives for the whole run: of two
/// uploads on their way the older one could arrive last.
class SavedTextsUpload : public Owner {
 public:
  void Initialize();

 private:
  Task<> Send();
  /// False when it has to be tried again later.
  Task<bool> SendOnce();
  /// Makes sure that nothing is overwritten that the last answer hid: that takes the place of the change.
  Task<bool> FindHidden(std::vector<std::string> keys);
  Task<> m_sending;
  double m_nextTry = 0;  // real time, after a failure; whoever saves or needs something doesn't wait for it
  Ref<UserData> m_userData;
  Ref<IOnlineService> m_onlineService;
  DESCRIBE(SavedTextsUpload, Nothing, INJECTED(m_userData, m_onlineService))
};
