#pragma once
#include "game/base/Injector.h"
#include "game/contracts/IFriendsService.h"
#include "game/contracts/IMatchmakingService.h"
#include "game/contracts/IOnlineService.h"
#include "game/data/UserData.h"

/// Asks the matchmaker over HTTP. A search first gets a ticket, and then asks again and again how far it is until the match
/// begins.
class OnlineMatchmakingService : public Owner, public IMatchmakingService {
 public:
  static constexpr double minIntervalBetweenPolls = 2;  // seconds between the beginnings of two requests

  Signal<> OnCompetitiveMatchmakeStarted;
  Signal<> OnFriendlyMatchmakeStarted;
  bool IsMatchmaking() const { return m_search != 0; }

  Task<ClientCancelMatchmakeResponse> CancelMatchMake() override;
  void DropSearch() override;
  Task<ClientCheckVersionResponse> CheckClientVersion() override;
  void StartMatchmaking(std::string sessionToken, int gameMode, std::string partyPass, int partyMembersCount,
                        bool ignoreBots) override;
  Task<ClientValidateRoomResponse> ClientValidateRoom(std::string roomUID) override;
  Task<> GetRegionalLatency() override;
  void Initialize() override;
  void Update() override {}  // isn't needed, as the tasks wait by themselves

 private:
  Task<> Search(ClientCreateTicketRequest request);
  /// Gets a ticket for a search. If the matchmaker refuses the session, this tries again with a new one. Empty if there is no
  /// answer or no new session.
  Task<std::optional<ClientCreateTicketResponse>> CreateTicket(ClientCreateTicketRequest request);
  bool ReceiveTicket(const std::optional<ClientCreateTicketResponse>& created);
  void ReceiveReport(const std::optional<ClientMatchmakeResponse>& report, PlayerMatchmakingStatus& shown);
  /// Ends the search, and shows the reason to the player.
  void EndWithReason(std::string reason);
  void EndWithError(const std::optional<ClientMatchmakeResponse>& report, const std::string& message);
  static Task<> GiveBack(std::string ticket);

  bool m_hasWarned = false;
  int m_search = 0;  // the present search's number, or 0; answers to older searches are ignored
  int m_lastSearch = 0;
  OptionalText m_ticket;        // of the present or the last search
  bool m_hasServer = false;     // whether the present search has found a game server
  bool m_isCancelling = false;  // whether the matchmaker has yet to answer that it cancels
  double m_nextPoll = 0;        // real time of the next request
  ::RegionalLatency m_regionalLatency;
  Ref<IFriendsService> m_friendsService;
  Ref<UserData> m_userData;
  Ref<IOnlineService> m_onlineService;
  DESCRIBE(OnlineMatchmakingService, Nothing, INJECTED(m_friendsService, m_userData, m_onlineService))
};
