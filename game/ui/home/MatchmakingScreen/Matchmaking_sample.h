#pragma once
#include "game/base/Injector.h"
#include "game/contracts/IMatchmakingService.h"

/// Finds an opponent after a few seconds.
class SampleMatchmaking : public Owner, public IMatchmakingService {
 public:
  using Interfaces = Implements<IMatchmakingService>;
  SampleMatchmaking() { Search().Forget(); }
  std::optional<ClientCancelMatchmakeResponse> cancelAnswer{{true}};  // if it is empty, there is no answer

  int dropped = 0;

  Task<ClientCancelMatchmakeResponse> CancelMatchMake() override {
    if (!cancelAnswer) throw std::runtime_error("nobody answers");
    co_return *cancelAnswer;
  }
  void DropSearch() override { dropped++; }
  Task<ClientCheckVersionResponse> CheckClientVersion() override { return {}; }
  void StartMatchmaking(std::string, int, std::string, int, bool) override {}
  Task<ClientValidateRoomResponse> ClientValidateRoom(std::string) override { return {}; }
  Task<> GetRegionalLatency() override { return DoneTask(); }
  void Initialize() override {}
  void Update() override {}

 private:
  Task<> Search();
};
