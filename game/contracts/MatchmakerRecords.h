#pragma once
// What the client and the matchmaker tell each other, as JSON. Members are named like those there.
#include <optional>

#include "engine/base/Dates.h"
#include "engine/base/OrderedMap.h"
#include "game/records/OptionalText.h"
#include "game/records/trainer/TrainerLook.h"

/// The player's state at the matchmaker.
enum class PlayerMatchmakingStatus {
  EMPTY_RESPONSE = 0,
  NOT_INITIALIZED = 1,
  INITIALIZING = 2,
  WAITING_FOR_PARTY = 3,
  WAITING_FOR_MATCH = 4,
  MATCHED = 5,
  IN_GAME = 6,
  ERROR = 7,
  JOIN_ERROR = 8,
  INAVLID_TICKET = 9  // spelled as the matchmaker does
};
ENUM(PlayerMatchmakingStatus, EMPTY_RESPONSE, NOT_INITIALIZED, INITIALIZING, WAITING_FOR_PARTY, WAITING_FOR_MATCH, MATCHED,
     IN_GAME, ERROR, JOIN_ERROR, INAVLID_TICKET)

enum class ClientCheckVersionStatus { NO_SERVERS = 0, OK = 1, OUTDATED = 2, TOO_NEW = 3, INCORRECT_REQUEST = 4 };
ENUM(ClientCheckVersionStatus, NO_SERVERS, OK, OUTDATED, TOO_NEW, INCORRECT_REQUEST)

/// Round trips in milliseconds, by region code.
using RegionalLatency = OrderedMap<std::string, int>;

struct ClientCheckVersionRequest {
  std::string clientVersion;
  DESCRIBE(ClientCheckVersionRequest, Nothing, FIELDS(clientVersion))
};
struct ClientCheckVersionResponse {
  ClientCheckVersionStatus status = ClientCheckVersionStatus::INCORRECT_REQUEST;  // as long as it says nothing
  std::string maxServerVersionComplete;                                           // for the log
  DESCRIBE(ClientCheckVersionResponse, Nothing, FIELDS(status, maxServerVersionComplete))
};

struct ClientCreateTicketRequest {
  std::string AuthToken;  // the backend's session: a credential
  std::string ClientVersion;
  int GameMode = 0;
  std::string PartyPass;  // the same for both players of a friendly battle, else empty
  int PartyMembersCount = 0;
  bool IgnoreBots = false;
  ::RegionalLatency RegionalLatency;
  DESCRIBE(ClientCreateTicketRequest, Nothing,
           FIELDS(AuthToken, ClientVersion, GameMode, PartyPass, PartyMembersCount, IgnoreBots, RegionalLatency))
};
struct ClientCreateTicketResponse {
  std::string Ticket;  // admits the player to the battle: a credential
  std::string ErrorMessage;
  PlayerMatchmakingStatus Status = PlayerMatchmakingStatus::EMPTY_RESPONSE;
  DESCRIBE(ClientCreateTicketResponse, Nothing, FIELDS(Ticket, ErrorMessage, Status))
};

struct ClientMatchmakeRequest {
  std::string Ticket;
  DESCRIBE(ClientMatchmakeRequest, Nothing, FIELDS(Ticket))
};
/// An opponent, as the matchmaking screen shows it. The looks travel as JSON texts.
struct PlayerInfoForClient {
  std::string DisplayName;
  std::string PlayerId;
  std::optional<Skin> skin;  // none when the matchmaker sent none
  std::optional<Outfit> outfit;
  uint32_t Fame = 0;
  bool IsBot = false;
};
void ReadValue(JsonReader& reader, const Json& json, PlayerInfoForClient& out);
Json WriteValue(const JsonChoices& choices, const PlayerInfoForClient& in);

/// One report on a search.
struct ClientMatchmakeResponse {
  PlayerMatchmakingStatus Status = PlayerMatchmakingStatus::EMPTY_RESPONSE;
  std::string ErrorMessage;  // the matchmaker's own text, shown as it is
  std::string InfoMessage;
  std::string ServerAddress;  // of the game server; empty until one is assigned
  int ServerPort = 0;
  std::string RoomUID;
  std::string Ticket;
  std::string ArenaId;
  std::vector<PlayerInfoForClient> EnemiesPlayerInfo;
  DateTime TimeStamp = Clock().Now();
  DESCRIBE(ClientMatchmakeResponse, Nothing,
           FIELDS(Status, ErrorMessage, InfoMessage, ServerAddress, ServerPort, RoomUID, Ticket, ArenaId, EnemiesPlayerInfo,
                  TimeStamp))
};

struct ClientCancelMatchmakeRequest {
  OptionalText Ticket;  // absent before there was one
  DESCRIBE(ClientCancelMatchmakeRequest, Nothing, FIELDS(Ticket))
};
struct ClientCancelMatchmakeResponse {
  bool Cancelled = false;
  DESCRIBE(ClientCancelMatchmakeResponse, Nothing, FIELDS(Cancelled))
};

struct ClientValidateRoomRequest {
  std::string roomUID;
  std::string authToken;
  DESCRIBE(ClientValidateRoomRequest, Nothing, FIELDS(roomUID, authToken))
};
struct ClientValidateRoomResponse {
  bool valid = false;
  DESCRIBE(ClientValidateRoomResponse, Nothing, FIELDS(valid))
};
