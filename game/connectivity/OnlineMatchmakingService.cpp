#include "game/connectivity/OnlineMatchmakingService.h"

#include "engine/base/Log.h"
#include "engine/device/App.h"
#include "game/base/GameConfig.h"
#include "game/connectivity/MatchmakerCalls.h"
#include "game/data/LocalizationManager.h"

namespace {
constexpr double secondsForTeams = 15;

template <class T> T Usable(std::optional<T> reply) {
  if (!reply) throw std::runtime_error("The matchmaker gave no usable answer");
  return *std::move(reply);
}

template <class T> Task<T> Ask(std::string path, auto request) {
  std::optional<T> reply = co_await MakeApiCall<T>(std::move(path), std::move(request));
  co_return Usable(std::move(reply));
}

/// Whether others could read the session's ticket on the way, as the connection isn't encrypted.
bool IsOverheard(std::string_view address) {
  if (address.starts_with("http://")) address.remove_prefix(7);
  return !address.starts_with("https://") && address != "127.0.0.1" && address != "localhost";
}
}  // namespace

void OnlineMatchmakingService::DropSearch() {
  bool isLooking = std::exchange(m_search, 0) != 0 && !m_hasServer;
  if (isLooking && !m_ticket.empty()) GiveBack(m_ticket).Forget();
}

void OnlineMatchmakingService::Initialize() {
  DropSearch();
  LogInfo("Initialized at {}", MatchmakerHost());
  const std::string& address = GameConfig::MATCHMAKING_SERVICE_ADDRESS;
  if (address.empty() || !IsOverheard(address) || std::exchange(m_hasWarned, true)) return;
  LogWarning("The way to the matchmaker isn't encrypted: others may read the player's session");
}

Task<ClientCheckVersionResponse> OnlineMatchmakingService::CheckClientVersion() {
  LogInfo("Client checking version with matchmaker. App version = {}", App().version);
  return Ask<ClientCheckVersionResponse>("/api/matchmaker/clientCheckVersion", ClientCheckVersionRequest{App().version});
}

Task<ClientValidateRoomResponse> OnlineMatchmakingService::ClientValidateRoom(std::string roomUID) {
  LogInfo("[] - Client validating server {} with matchmaker", roomUID);
  ClientValidateRoomRequest request{std::move(roomUID), m_userData->SessionToken};
  return Ask<ClientValidateRoomResponse>("/api/matchmaker/clientValidateRoom", std::move(request));
}

void OnlineMatchmakingService::StartMatchmaking(std::string sessionToken, int gameMode, std::string partyPass,
                                                int partyMembersCount, bool ignoreBots) {
  if (IsMatchmaking() && !m_hasServer) {  // a search that has found a server doesn't count any more
    LogError("Already matchmaking");
    ClientMatchmakeResponse report;
    report.Status = PlayerMatchmakingStatus::ERROR;
    return OnMatchmakeStateChangeEvent(false, report);
  }
  m_search = ++m_lastSearch;
  m_ticket = {};
  m_hasServer = false;
  partyPass.empty() ? OnCompetitiveMatchmakeStarted() : OnFriendlyMatchmakeStarted();
  ClientCreateTicketRequest request{std::move(sessionToken), App().version, gameMode,         std::move(partyPass),
                                    partyMembersCount,       ignoreBots,    m_regionalLatency};
  Search(std::move(request)).Forget();
}

Task<> OnlineMatchmakingService::Search(ClientCreateTicketRequest request) {
  int search = m_search;
  double limit = Time().real + secondsForTeams;
  m_userData->SavedEvent();  // the battle uses the teams that the backend has, so they are sent first
  co_await Until([this, limit] { return !m_userData->HasUnsentTeams() || Time().real >= limit; });
  if (search != m_search) co_return;
  if (m_userData->HasUnsentTeams()) co_return EndWithReason(GetLocalizedValue("team_unsent_mm_state"));
  std::optional<ClientCreateTicketResponse> created = co_await CreateTicket(std::move(request));
  if (search != m_search) {  // the player has cancelled meanwhile, so the ticket must be given back
    if (created && !created->Ticket.empty()) GiveBack(created->Ticket).Forget();
    co_return;
  }
  if (!ReceiveTicket(created)) co_return;
  OnTicketCreationSuccess();

  auto shown = PlayerMatchmakingStatus::NOT_INITIALIZED;
  while (search == m_search) {
    if (m_nextPoll > Time().real) co_await RealSeconds(m_nextPoll - Time().real);
    if (search != m_search) co_return;
    m_nextPoll = Time().real + minIntervalBetweenPolls;
    LogInfo("Sending matchmake request");
    auto polling = MakeApiCall<ClientMatchmakeResponse>("/api/MatchMaker/clientMatchmake", ClientMatchmakeRequest{m_ticket});
    std::optional<ClientMatchmakeResponse> report = co_await polling;
    search == m_search ? ReceiveReport(report, shown) : LogInfo("An answer to an older search is dropped");
  }
}

Task<std::optional<ClientCreateTicketResponse>> OnlineMatchmakingService::CreateTicket(ClientCreateTicketRequest request) {
  constexpr const char* path = "/api/MatchMaker/clientCreateTicket";
  std::optional<ClientCreateTicketResponse> created = co_await MakeApiCall<ClientCreateTicketResponse>(path, request);
  if (!created || created->ErrorMessage.empty()) co_return created;
  LogInfo("The matchmaker refuses: {}. Perhaps the session has ended", created->ErrorMessage);
  bool isRenewed = co_await m_onlineService->RenewSession();
  if (!isRenewed) {  // the player has to log in again
    m_userData->ClearSessionToken();
    co_return std::nullopt;
  }
  request.AuthToken = m_userData->SessionToken;
  co_return co_await MakeApiCall<ClientCreateTicketResponse>(path, std::move(request));
}

bool OnlineMatchmakingService::ReceiveTicket(const std::optional<ClientCreateTicketResponse>& created) {
  if (created && created->ErrorMessage.empty() && !created->Ticket.empty()) {
    m_ticket = created->Ticket;
    return true;
  }
  m_search = 0;
  if (created) {  // the matchmaker has said why, so the player sees that
    LogError("Error creating ticket: {}", created->ErrorMessage);
    EndWithReason(created->ErrorMessage);
    return false;
  }
  LogError("SendCreateTicketRequest MM server didn't respond");
  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::MATCHMAKER_ERROR);
  OnMatchmakeStateChangeEvent(false, {});
  return false;
}

namespace {
bool IsFailure(const std::optional<ClientMatchmakeResponse>& report) {
  return !report || report->Status == PlayerMatchmakingStatus::INAVLID_TICKET || report->Status == PlayerMatchmakingStatus::ERROR;
}
}  // namespace

void OnlineMatchmakingService::ReceiveReport(const std::optional<ClientMatchmakeResponse>& report,
                                             PlayerMatchmakingStatus& shown) {
  if (m_hasServer && IsFailure(report)) {  // the battle is already over, or its own connection will report the error
    LogInfo("The matchmaker has nothing more to say of this match");
    m_search = 0;
    return;
  }
  if (!report) return EndWithError({}, "Matchmaking server didn't respond");
  if (m_isCancelling && report->Status == PlayerMatchmakingStatus::INAVLID_TICKET)
    return LogInfo("The matchmaker has dropped the ticket before it says so");
  if (!report->InfoMessage.empty()) LogInfo("Info message: {}", report->InfoMessage);
  LogInfo("m_currentMatchmakingStatus: {}, response.Status: {}", NameOf(shown), NameOf(report->Status));
  switch (report->Status) {
    case PlayerMatchmakingStatus::INAVLID_TICKET: m_ticket = ""; return EndWithError(report, "ERROR: " + report->ErrorMessage);
    case PlayerMatchmakingStatus::ERROR: return EndWithError(report, "Matchmaker request error: " + report->ErrorMessage);
    case PlayerMatchmakingStatus::IN_GAME: m_search = 0; break;
    default: break;
  }
  m_hasServer |= !report->ServerAddress.empty();
  if (std::exchange(shown, report->Status) != report->Status) OnMatchmakeStateChangeEvent(true, report);
}

void OnlineMatchmakingService::EndWithReason(std::string reason) {
  m_search = 0;
  ClientMatchmakeResponse report;
  report.Status = PlayerMatchmakingStatus::ERROR;
  report.ErrorMessage = std::move(reason);
  OnMatchmakeStateChangeEvent(true, report);
}

void OnlineMatchmakingService::EndWithError(const std::optional<ClientMatchmakeResponse>& report, const std::string& message) {
  LogError("{}", message);
  m_search = 0;
  OnMatchmakeStateChangeEvent(false, report);
  if (!report) GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::MATCHMAKER_ERROR);
}

Task<ClientCancelMatchmakeResponse> OnlineMatchmakingService::CancelMatchMake() {
  int search = m_search;
  std::optional<ClientCancelMatchmakeResponse> reply{{.Cancelled = true}};
  if (!m_ticket.empty()) {  // without one the matchmaker can't refuse, and a ticket that comes later is given back
    ClientCancelMatchmakeRequest request{m_ticket};
    m_isCancelling = true;
    reply = co_await MakeApiCall<ClientCancelMatchmakeResponse>("/api/MatchMaker/clientCancelMatchmake", std::move(request));
    m_isCancelling = false;
  }
  if (reply && reply->Cancelled) {
    if (search == m_search) m_search = 0;
    m_friendsService->NotifyInMenu();
  }
  co_return Usable(std::move(reply));
}

Task<> OnlineMatchmakingService::GiveBack(std::string ticket) {
  ClientCancelMatchmakeRequest request{std::move(ticket)};
  auto cancelling = MakeApiCall<ClientCancelMatchmakeResponse>("/api/MatchMaker/clientCancelMatchmake", std::move(request));
  std::optional<ClientCancelMatchmakeResponse> reply = co_await cancelling;
  if (reply) LogInfo("The ticket of a search that was dropped is given back");
}
