#include "game/app/states/CLIENT_GAMEDATA_RETRIEVAL_GameManagerState.h"

#include "engine/base/Attempt.h"
#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "game/app/ClientStateMachine.h"
#include "game/base/DataKeys.h"
#include "game/base/GameConfig.h"
#include "game/data/GameDataManager.h"
#include "game/data/UserDataParseService.h"
#include "game/ui/profile/RateUsPopup/RateUsManager.h"

namespace {
/// Adds to the request what the menu needs.
void AddMenuRequest(GetPlayerCombinedInfoRequestParams& request) {
  auto add = [](std::optional<std::vector<std::string>>& keys, std::initializer_list<const char*> more) {
    if (!keys) keys.emplace();
    keys->insert(keys->end(), more.begin(), more.end());
  };
  add(request.TitleDataKeys, {"SeasonsData", SHOP_FASHIONSHOP_VERSION, SHOP_HAIRSALON_VERSION});
  request.GetUserData = request.GetUserInventory = true;
  request.UserDataKeys = OwnTextKeys();
  request.GetUserReadOnlyData = true;
  add(request.UserReadOnlyDataKeys,
      {PlayfabKeys::EXP_MAP, KO_CHEST_TIMER_ORIGIN, UNLOCKING_CHESTS_KEY, UNLOCKING_EGGS_KEY, TUTORIAL_PROGRESS_KEY,
       TOTAL_BODY_CHANGES_KEY, TUTORIAL_STEP_KEY, LAST_AD_RWRD_KEY, RECONNECTION_DATA, LAST_SEASONS_FAME_LIST, MONSTER_USAGE_KEY,
       HIGHEST_FAME_KEY, GENERATED_CHROMAS_V2_KEY, TRAINER_SKIN_DATA_KEY, ABLE_TO_IGNORE_BOTS_KEY, PlayfabKeys::REMOTE_CONFIG});
  request.GetPlayerStatistics = true;
  add(request.PlayerStatisticNames,
      {"Wins", "Loses", "Trophies", FAME_KEY, FAME_HIDDEN_KEY, ARENA_LEVEL_KEY, DAILY_KILLS_COUNTER_KEY});
  request.GetUserVirtualCurrency = request.GetPlayerProfile = true;
  request.ProfileConstraints = PlayerProfileViewConstraints{.ShowAvatarUrl = true, .ShowCreated = true};
}
}  // namespace

void CLIENT_GAMEDATA_RETRIEVAL_GameManagerState::OnExit() {
  GameDataManager::Instance().WillRequestDataEvent.Disconnect(this);
  RateUsManager::Instance();  // needs the configuration, which has just been loaded
}

Task<> CLIENT_GAMEDATA_RETRIEVAL_GameManagerState::RetrieveData() {
  GameDataManager& data = GameDataManager::Instance();
  data.WillRequestDataEvent.Connect(this, AddMenuRequest);
  machine().HadDataError = false;
  m_userData->saved.BeginAsking();
  OnlineAnswer<GetPlayerCombinedInfoResultData> answer = co_await data.ClientStartRequestingData();
  if (!IsCurrentState()) co_return;
  // The session is too old, or the account was deleted: then the login makes a new one.
  bool mustLogIn = IsSessionRefused(answer.error) || answer.error == OnlineServiceErrorCode::AccountNotFound;
  if (answer) {
    m_hasLoggedInAnew = false;
    OnDataRetrieved(answer.result);
  } else if (mustLogIn && !std::exchange(m_hasLoggedInAnew, true)) {
    m_userData->ClearSessionToken();
    machine().GoToState(GameStateTag::AUTHENTICATION);
  } else {
    machine().HadDataError = true;
    PrepareMatchmaking();
    machine().GoToState(GameStateTag::SYSTEM_AVAILABILITY_CHECK);  // this state may find out a better reason for the player
  }
}

void CLIENT_GAMEDATA_RETRIEVAL_GameManagerState::OnDataRetrieved(const GetPlayerCombinedInfoResultData& data) {
  if (GameConfig::TITLE_ID != machine().TitleIdFromLocalConfig()) return RestartWithOtherTitle();
  GameDataManager::Instance().userDataResult = data;
  if (GameConfig::SYSTEM_STATUS == "Updating") {
    machine().NotifyDataAndSystemsReady(GameStatusCode::SYSTEM_UPDATING_ERROR);
    machine().GoToState(GameStateTag::ERROR);
    return;
  }
  PrepareMatchmaking();
  // The menu will need these two, so they begin now.
  m_socialClientService->Connect(m_userData->PlayerId, m_userData->SessionToken).Forget();
  GameDataManager::Instance().PrepareCatalog();
  ReadShopsVersions(data.TitleData);
  m_currentProgress = 1;
  GameEvents().OnGameLoadingMilestoneEvent(LoadingMilestones::DATA_RETRIEVED);
  machine().GoToState(GameStateTag::SYSTEM_AVAILABILITY_CHECK);
}

void CLIENT_GAMEDATA_RETRIEVAL_GameManagerState::RestartWithOtherTitle() {
  LogInfo("TitleID changed from {} to {}. Restarting...", machine().TitleIdFromLocalConfig(), GameConfig::TITLE_ID);
  m_userData->ClearSessionToken();
  GameDataManager::Instance().Reset();
  m_onlineService->Initialize();
  machine().RestartGame();
}

void CLIENT_GAMEDATA_RETRIEVAL_GameManagerState::PrepareMatchmaking() {
  m_matchmakingService->Initialize();
  Attempt(m_matchmakingService->GetRegionalLatency(), "The regions' latency is unknown").Forget();
}

void CLIENT_GAMEDATA_RETRIEVAL_GameManagerState::ReadShopsVersions(const std::map<std::string, std::string>& titleData) {
  struct Shop {
    const char *key, *name;
  };
  for (const Shop& shop : {Shop{SHOP_FASHIONSHOP_VERSION, "FashionShop"}, Shop{SHOP_HAIRSALON_VERSION, "HairSalon"}}) {
    auto value = titleData.find(shop.key);
    if (value == titleData.end()) continue;
    if (std::optional<int> version = ParseNumber<int>(value->second)) m_shopsVersions->versions[shop.name] = *version;
  }
}
