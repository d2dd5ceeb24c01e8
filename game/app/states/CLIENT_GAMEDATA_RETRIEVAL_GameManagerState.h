#pragma once
#include "game/app/GameManagerState.h"
#include "game/contracts/IMatchmakingService.h"
#include "game/contracts/IOnlineService.h"
#include "game/contracts/ISocialClientService.h"
#include "game/contracts/ShopsVersions.h"
#include "game/data/UserData.h"

/// Fetches from the backend what the start needs: the title's configuration and tables, and the player's data.
class CLIENT_GAMEDATA_RETRIEVAL_GameManagerState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::CLIENT_GAMEDATA_RETRIEVAL; }
  void InjectFrom(Injector& injector) override { injector.Inject(*this); }

 private:
  void OnEnter() override { RetrieveData().Forget(); }
  void OnExit() override;
  Task<> RetrieveData();
  void OnDataRetrieved(const GetPlayerCombinedInfoResultData& data);
  void RestartWithOtherTitle();
  void PrepareMatchmaking();
  void ReadShopsVersions(const std::map<std::string, std::string>& titleData);

  bool m_hasLoggedInAnew = false;  // if the new session is refused, too, the start has failed
  Ref<IMatchmakingService> m_matchmakingService;
  Ref<IOnlineService> m_onlineService;
  Ref<ISocialClientService> m_socialClientService;
  Ref<UserData> m_userData;
  Ref<ShopsVersions> m_shopsVersions;
  DESCRIBE(CLIENT_GAMEDATA_RETRIEVAL_GameManagerState, Nothing,
           INJECTED(m_matchmakingService, m_onlineService, m_socialClientService, m_userData, m_shopsVersions))
};
