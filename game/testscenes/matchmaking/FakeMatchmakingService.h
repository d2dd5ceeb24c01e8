#pragma once
#include "game/base/Injector.h"
#include "game/contracts/IMatchmakingService.h"

/// Pretends to search for an opponent. The keypad controls it: 1 begins the search, 2 gives it a ticket, and 3 finds a bot.
class FakeMatchmakingService : public Owner, public IMatchmakingService {
 public:
  using Interfaces = Implements<IMatchmakingService>;
  Task<ClientCancelMatchmakeResponse> CancelMatchMake() override { return DoneTask(ClientCancelMatchmakeResponse{true}); }
  void DropSearch() override {}
  /// Never answers, as there is no matchmaker.
  Task<ClientCheckVersionResponse> CheckClientVersion() override;
  void StartMatchmaking(std::string, int, std::string, int, bool) override {}
  Task<ClientValidateRoomResponse> ClientValidateRoom(std::string) override;
  Task<> GetRegionalLatency() override { return DoneTask(); }
  /// Only the game's start calls this, which no such scene does.
  void Initialize() override { throw std::logic_error("a made-up search knows no settings"); }
  void Update() override;

 private:
  void Tell(PlayerMatchmakingStatus status, std::vector<PlayerInfoForClient> enemies = {});
};
