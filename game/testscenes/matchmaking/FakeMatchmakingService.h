#pragma once
#include "game/base/Injector.h"
#include "game/contracts/IMatchmakingService.h"

/// Reports on a search by the keypad: 1 it begins, 2 it has its ticket, 3 it has found a bot.
class FakeMatchmakingService : public Owner, public IMatchmakingService {
 public:
  using Interfaces = Implements<IMatchmakingService>;
  Task<ClientCancelMatchmakeResponse> CancelMatchMake() override { return DoneTask(ClientCancelMatchmakeResponse{true}); }
  void DropSearch() override {}
  /// Nobody answers.
  Task<ClientCheckVersionResponse> CheckClientVersion() override;
  void StartMatchmaking(std::string, int, std::string, int, bool) override {}
  Task<ClientValidateRoomResponse> ClientValidateRoom(std::string) override;
  Task<> GetRegionalLatency() override { return DoneTask(); }
  /// Only the start of the game asks for it, and no scene goes through that.
  void Initialize() override { throw std::logic_error("a made-up search knows no settings"); }
  void Update() override;

 private:
  void Tell(PlayerMatchmakingStatus status, std::vector<PlayerInfoForClient> enemies = {});
};
