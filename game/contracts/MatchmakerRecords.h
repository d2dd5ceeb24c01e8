#pragma once
// The requests to the matchmaker, and its answers. Members are named as in its JSON.
#include <optional>

#include "engine/base/Dates.h"
#include "engine/base/OrderedMap.h"
#include "game/records/OptionalText.h"
#include "game/records/trainer/TrainerLook.h"

/// How far the matchmaker is with a player's search.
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
  INAVLID_TICKET = 9  // the matchmaker writes it with this mistake
};
ENUM(PlayerMatchmakingStatus, EMPTY_RESPONSE, NOT_INITIALIZED, INITIALIZING, WAITING_FOR_PARTY, WAITING_FOR_MATCH, MATCHED,
     IN_GAME, ERROR, JOIN_ERROR, INAVLID_TICKET)

enum class ClientCheckVersionStatus { NO_SERVERS = 0, OK = 1, OUTDATED = 2, TOO_NEW = 3, INCORRECT_REQUEST = 4 };
ENUM(ClientCheckVersionStatus, NO_SERVERS, OK, OUTDATED, TOO_NEW, INCORRECT_REQUEST)

/// The latency to each region, in milliseconds, by the region's code.
using RegionalLatency = OrderedMap<std::string, int>;

struct ClientCheckVersionRequest {
  std::string clientVersion;
  DESCRIBE(ClientCheckVersionRequest, Nothing, FIELDS(clientVersion))
};
struct ClientCheckVersionResponse {
  ClientCheckVersionStatus status = ClientCheckVersionStatus::INCORRECT_REQUEST;  // stays if the answer doesn't contain a status
  std::string maxServerVersionComplete;                                           // only for the log
  DESCRIBE(ClientCheckVersionResponse, Nothing, FIELDS(status, maxServerVersionComplete))
};

struct ClientCreateTicketRequest {
  std::string AuthToken;  // the ticket of the session at the backend; a secret
  std::string ClientVersion;
  int GameMode = 0;
  std::string PartyPass;  // the same for both players of a friendly battle, otherwise empty
  int PartyMembersCount = 0;
  bool IgnoreBots = false;
  ::RegionalLatency RegionalLatency;
  DESCRIBE(ClientCreateTicketRequest, Nothing,
           FIELDS(AuthToken, ClientVersion, GameMode, PartyPass, PartyMembersCount, IgnoreBots, RegionalLatency))
};
struct ClientCreateTicketResponse {
  std::string Ticket;  // lets the player join the battle; a secret
  std::string ErrorMessage;
  PlayerMatchmakingStatus Status = PlayerMatchmakingStatus::EMPTY_RESPONSE;
  DESCRIBE(ClientCreateTicketResponse, Nothing, FIELDS(Ticket, ErrorMessage, Status))
};

struct ClientMatchmakeRequest {
  std::string Ticket;
  DESCRIBE(ClientMatchmakeRequest, Nothing, FIELDS(Ticket))
};
/// An opponent, as the matchmaking screen shows it. Skin and outfit are JSON texts in the matchmaker's JSON.
struct PlayerInfoForClient {
  std::string DisplayName;
  std::string PlayerId;
  std::optional<Skin> skin;  // empty if the matchmaker didn't send it
  std::optional<Outfit> outfit;
  uint32_t Fame = 0;
  bool IsBot = false;
};
void ReadValue(JsonReader& reader, const Json& json, PlayerInfoForClient& out);
Json WriteValue(const JsonChoices& choices, const PlayerInfoForClient& in);

/// Tells how far a search is.
struct ClientMatchmakeResponse {
  PlayerMatchmakingStatus Status = PlayerMatchmakingStatus::EMPTY_RESPONSE;
  std::string ErrorMessage;  // is shown to the player as it is
  std::string InfoMessage;
  std::string ServerAddress;  // the game server's address; empty until there is one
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
  OptionalText Ticket;  // absent if the search has no ticket yet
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
