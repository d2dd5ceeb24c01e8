#pragma once
#include "game/base/Injector.h"
#include "game/contracts/IFriendsService.h"
#include "game/contracts/IMatchmakingService.h"
#include "game/contracts/IOnlineService.h"
#include "game/data/UserData.h"

/// Asks the matchmaker over HTTP: a search gets a ticket, then asks what has become of it until the match begins.
class OnlineMatchmakingService : public Owner, public IMatchmakingService {
 public:
  static constexpr double minIntervalBetweenPolls = 2;  // seconds, from sending to sending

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
  void Update() override {}  // its tasks wait by themselves

 private:
  Task<> Search(ClientCreateTicketRequest request);
  /// In a new session when the matchmaker refuses the present one. None without an answer, or when there is no new session.
  Task<std::optional<ClientCreateTicketResponse>> CreateTicket(ClientCreateTicketRequest request);
  bool ReceiveTicket(const std::optional<ClientCreateTicketResponse>& created);
  void ReceiveReport(const std::optional<ClientMatchmakeResponse>& report, PlayerMatchmakingStatus& shown);
  /// The player reads the reason.
  void EndWithReason(std::string reason);
  void EndWithError(const std::optional<ClientMatchmakeResponse>& report, const std::string& message);
  static Task<> GiveBack(std::string ticket);

  bool m_hasWarned = false;
  int m_search = 0;  // number of the one that is running, or 0: what answers an older one is dropped
  int m_lastSearch = 0;
  OptionalText m_ticket;     // of the present or the last search
  bool m_hasServer = false;  // the present search has led to a game server
  double m_nextPoll = 0;     // real time before which the matchmaker isn't asked again
  ::RegionalLatency m_regionalLatency;
  Ref<IFriendsService> m_friendsService;
  Ref<UserData> m_userData;
  Ref<IOnlineService> m_onlineService;
  DESCRIBE(OnlineMatchmakingService, Nothing, INJECTED(m_friendsService, m_userData, m_onlineService))
};
