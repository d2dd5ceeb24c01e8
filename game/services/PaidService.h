#pragma once
#include "game/services/PossessionsRenewal.h"

/// The one way to pay, and to get what comes only once. Whatever sells or gives something derives from this, and says what to ask
/// and what a good answer brings: docs/backend.md shows an example.
class PaidService : public Owner {
 protected:
  /// A request for something that happens once, however often it is repeated: the claim names this wish. Without one every call
  /// is another wish.
  static Json Claimed(Json request, std::string claim = {});

  /// Changes the player's data as the answer says. False when it doesn't tell what the player has now, as a refusal. Throws when
  /// it can't be read.
  template <class T> using Grant = std::type_identity_t<std::function<bool(const T& answer)>>;
  /// When it is done, the player's data is as the backend has it, whatever else has told of it meanwhile. Where nobody answers
  /// for a minute, the game says that the line is lost, and begins anew. What isn't awaited by the player is only worth an answer
  /// that grants it.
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
  if (m_userData->PlayerId != player || !m_renewal) co_return answer;  // a new start asks for everything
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
