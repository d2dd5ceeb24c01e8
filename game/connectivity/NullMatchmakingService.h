#pragma once
#include "game/contracts/IMatchmakingService.h"

/// Replaces the matchmaker. All requests succeed at once, but a search only finds something when a developer presses a key: M
/// gives the ticket, and N a match on this computer.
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
