#pragma once
#include "game/contracts/IMatchmakingService.h"

/// Stands in for the matchmaker: every question succeeds at once, and a search finds nobody until a developer presses a key:
/// M for the ticket, N for a match on this machine.
class NullMatchmakingService : public Owner, public IMatchmakingService {
 public:
  Task<ClientCancelMatchmakeResponse> CancelMatchMake() override { return DoneTask(ClientCancelMatchmakeResponse{true}); }
  void DropSearch() override {}
  Task<ClientCheckVersionResponse> CheckClientVersion() override {
    return DoneTask(ClientCheckVersionResponse{ClientCheckVersionStatus::OK, {}});
  }
  Task<ClientValidateRoomResponse> ClientValidateRoom(std::string) override { return DoneTask(ClientValidateRoomResponse{true}); }
  void StartMatchmaking(std::string, int, std::string, int, bool) override {}
  Task<> GetRegionalLatency() override { return DoneTask(); }
  void Initialize() override {}
  void Update() override;
  DESCRIBE(NullMatchmakingService, Nothing)
};
