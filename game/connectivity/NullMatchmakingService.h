#pragma once
#include "game/contracts/IMatchmakingService.h"

/// Stands in for the matchmaker: every question succeeds at once, and a search finds nobody until a developer presses a key:
/// M for the ticket, N for a match on this machine.
class NullMatchmakingService : public Owner, public IMatchmakingService {
 public:
  void CancelMatchMake(std::function<void(bool, std::optional<ClientCancelMatchmakeResponse>)> callback) override {
    callback(true, ClientCancelMatchmakeResponse{true});
  }
  void CheckClientVersion(std::function<void(bool, std::optional<ClientCheckVersionResponse>)> callback) override {
    callback(true, ClientCheckVersionResponse{ClientCheckVersionStatus::OK, {}});
  }
  void ClientValidateRoom(std::string, std::function<void(bool, std::optional<ClientValidateRoomResponse>)> callback) override {
    callback(true, ClientValidateRoomResponse{true});
  }
  void StartMatchmaking(std::string, int, std::string, int, bool) override {}
  Task<> GetRegionalLatency() override { return DoneTask(); }
  void Initialize() override {}
  void Update() override;
  DESCRIBE(NullMatchmakingService, Nothing)
};
