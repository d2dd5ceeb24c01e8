#pragma once
#include "game/base/Injector.h"
#include "game/contracts/IMatchmakingService.h"

/// Finds somebody after a few seconds.
class SampleMatchmaking : public Owner, public IMatchmakingService {
 public:
  using Interfaces = Implements<IMatchmakingService>;
  SampleMatchmaking() { Search().Forget(); }
  std::optional<ClientCancelMatchmakeResponse> cancelAnswer{{true}};  // none: it never came

  void CancelMatchMake(std::function<void(bool, std::optional<ClientCancelMatchmakeResponse>)> callback) override {
    callback(cancelAnswer.has_value(), cancelAnswer);
  }
  void CheckClientVersion(std::function<void(bool, std::optional<ClientCheckVersionResponse>)>) override {}
  void StartMatchmaking(std::string, int, std::string, int, bool) override {}
  void ClientValidateRoom(std::string, std::function<void(bool, std::optional<ClientValidateRoomResponse>)>) override {}
  Task<> GetRegionalLatency() override { return DoneTask(); }
  void Initialize() override {}
  void Update() override {}

 private:
  Task<> Search();
};
