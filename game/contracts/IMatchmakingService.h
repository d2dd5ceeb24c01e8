#pragma once
#include <optional>
#include <string>

#include "engine/base/Task.h"
#include "game/contracts/MatchmakerRecords.h"

/// The way to the matchmaker. A request that gets no usable answer fails its task.
class IMatchmakingService {
 public:
  virtual ~IMatchmakingService() = default;

  /// (true, report) when the search's status changes; (false, report or none) when the search fails.
  Signal<bool, std::optional<ClientMatchmakeResponse>> OnMatchmakeStateChangeEvent;
  /// The matchmaker has issued a ticket for the present search.
  Signal<> OnTicketCreationSuccess;

  virtual Task<ClientCancelMatchmakeResponse> CancelMatchMake() = 0;
  /// The player has gone elsewhere: a search that has found no game server yet ends at once, and tells nothing more.
  virtual void DropSearch() = 0;
  virtual Task<ClientCheckVersionResponse> CheckClientVersion() = 0;
  /// Results come through the two events. `partyPass` is the inviting player's id for a friendly battle, else empty.
  virtual void StartMatchmaking(std::string sessionToken, int gameMode, std::string partyPass, int partyMembersCount,
                                bool ignoreBots) = 0;
  virtual Task<ClientValidateRoomResponse> ClientValidateRoom(std::string roomUID) = 0;
  /// Measures or loads the latency that later searches carry; fails when none can be had.
  virtual Task<> GetRegionalLatency() = 0;
  /// Once the settings are known; may be called again.
  virtual void Initialize() = 0;
  /// Once a frame.
  virtual void Update() = 0;
};
