#pragma once
#include <optional>
#include <string>

#include "engine/base/Task.h"
#include "game/contracts/MatchmakerRecords.h"

/// Talks with the matchmaker. If a request gets no valid answer, its task throws.
class IMatchmakingService {
 public:
  virtual ~IMatchmakingService() = default;

  /// Is sent with true when the search has made progress, and with false when it has failed. Then the report may be missing.
  Signal<bool, std::optional<ClientMatchmakeResponse>> OnMatchmakeStateChangeEvent;
  /// The matchmaker has accepted the player's search, and given a ticket for it.
  Signal<> OnTicketCreationSuccess;

  virtual Task<ClientCancelMatchmakeResponse> CancelMatchMake() = 0;
  /// Ends the search because the player has left. It sends no more events. If it has already found a game server, it goes on.
  virtual void DropSearch() = 0;
  virtual Task<ClientCheckVersionResponse> CheckClientVersion() = 0;
  /// Starts a search, which reports with the two events. In a friendly battle `partyPass` is the id of the player who has
  /// invited; otherwise it is empty.
  virtual void StartMatchmaking(std::string sessionToken, int gameMode, std::string partyPass, int partyMembersCount,
                                bool ignoreBots) = 0;
  virtual Task<ClientValidateRoomResponse> ClientValidateRoom(std::string roomUID) = 0;
  /// Measures the latency to each region, or loads the last result. Searches send it to the matchmaker. Throws if there is none.
  virtual Task<> GetRegionalLatency() = 0;
  /// Call this when the settings have been loaded. May be called again.
  virtual void Initialize() = 0;
  /// Call this in each frame.
  virtual void Update() = 0;
};
