#pragma once
#include "game/contracts/IOnlineService.h"
#include "game/data/UserData.h"

/// Sends the player's changes to the backend, and repeats that until it succeeds. There is one for the whole run, as with two of
/// them an older change could arrive last.
class SavedTextsUpload : public Owner {
 public:
  void Initialize();

 private:
  Task<> Send();
  /// False if it must be tried again later.
  Task<bool> SendOnce();
  /// Fetches the texts that the backend's last answer may not have contained. If it has one after all, that replaces the player's
  /// change.
  Task<bool> FindHidden(std::vector<std::string> keys);
  Task<> m_sending;
  double m_nextTry = 0;  // real time; a new change doesn't wait for it
  Ref<UserData> m_userData;
  Ref<IOnlineService> m_onlineService;
  DESCRIBE(SavedTextsUpload, Nothing, INJECTED(m_userData, m_onlineService))
};
