#pragma once
#include "game/services/PossessionsRenewal.h"

/// The one way to pay, and to get what comes only once. Whatever sells or gives something derives from this, and says what to ask
/// and what a good answer brings: docs/backend.md shows an example.
class PaidService : public Owner {
 protected:
  /// Marks a request so that it happens only once, even if it is repeated. The claim identifies what is wished; without one, each
  /// call is a new wish.
  static Json Claimed(Json request, std::string claim = {});

  /// Applies an answer to the player's data. False if the answer doesn't say what the player has now, for example a refusal.
  /// Throws if it can't be read.
  template <class T> using Grant = std::type_identity_t<std::function<bool(const T& answer)>>;
  /// Ends when the player's data is the same as at the backend. If the backend doesn't answer within a minute, the game says that
  /// the connection is lost, and starts again. With `isAwaited` false, nobody waits for the result, so after a refusal or without
  /// an answer nothing more is asked.
  template <class T> Task<OnlineAnswer<T>> Pay(Task<OnlineAnswer<T>> asked, Grant<T> grant, bool isAwaited = true);

  Ref<UserData> m_userData;
  Ref<IOnlineService> m_onlineService;
  Ref<PossessionsRenewal> m_renewal;
  DESCRIBE(PaidService, Nothing, INJECTED(m_userData, m_onlineService, m_renewal))
};

template <class T> Task<OnlineAnswer<T>> PaidService::Pay(Task<OnlineAnswer<T>> asked, Grant<T> grant, bool isAwaited) {
  std::string player = m_userData->PlayerId;
  int before = m_userData->Revision();
  double end = Time().real + longestWait;
  OnlineAnswer<T> answer = co_await asked;
  bool isAlone = m_userData->Revision() == before, isGranted = false;
  if (m_userData->PlayerId != player || !m_renewal) co_return answer;  // after a new login everything is fetched anyway
  try {
    isGranted = answer && grant(answer.result);
  } catch (const std::exception& unreadable) {
    static_cast<OnlineOutcome&>(answer) = {.message = unreadable.what()};
  }
  if (isGranted) m_userData->OnUpdatePlayerData();
  bool isKnown = isGranted ? isAlone : !isAwaited;
  if (!isKnown) co_await m_renewal->Renew(end - Time().real);
  co_return answer;
}
