#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Dates.h"
#include "engine/base/Signal.h"
#include "engine/base/Task.h"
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

/// An opponent, as the matchmaking screen shows it.
struct PlayerInfoForClient {
  std::string DisplayName;
  std::string PlayerId;
  std::optional<Skin> skin;  // none when the matchmaker sent none
  std::optional<Outfit> outfit;
  uint32_t Fame = 0;
  bool IsBot = false;
};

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
};

struct ClientCheckVersionResponse {
  ClientCheckVersionStatus status = ClientCheckVersionStatus::NO_SERVERS;
  std::string maxServerVersionComplete;  // for the log
};
struct ClientValidateRoomResponse {
  bool valid = false;
};
struct ClientCancelMatchmakeResponse {
  bool Cancelled = false;
};

/// The way to the matchmaker. Each callback comes exactly once; none in place of a response that never came.
class IMatchmakingService {
 public:
  virtual ~IMatchmakingService() = default;

  /// (true, report) when the search's status changes; (false, report or none) when the search fails.
  Signal<bool, std::optional<ClientMatchmakeResponse>> OnMatchmakeStateChangeEvent;
  /// The matchmaker has issued a ticket for the present search.
  Signal<> OnTicketCreationSuccess;
  /// Whether the arena's scene may be loaded, and whether it may take over.
  bool AllowSceneLoad = true;
  bool AllowSceneChange = true;

  virtual void CancelMatchMake(std::function<void(bool, std::optional<ClientCancelMatchmakeResponse>)> callback) = 0;
  virtual void CheckClientVersion(std::function<void(bool, std::optional<ClientCheckVersionResponse>)> callback) = 0;
  /// Results come through the two events. `partyPass` is the inviting player's id for a friendly battle, else empty.
  virtual void StartMatchmaking(std::string sessionToken, int gameMode, std::string partyPass, int partyMembersCount,
                                bool ignoreBots) = 0;
  virtual void ClientValidateRoom(std::string roomUID,
                                  std::function<void(bool, std::optional<ClientValidateRoomResponse>)> callback) = 0;
  /// Measures or loads the latency that later searches carry; fails when none can be had.
  virtual Task<> GetRegionalLatency() = 0;
  /// Once the settings are known; may be called again.
  virtual void Initialize() = 0;
  /// Once a frame.
  virtual void Update() = 0;
};
