#include "game/data/MainMenuManager.h"

#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/device/App.h"
#include "engine/device/Prefs.h"
#include "engine/input/Input.h"
#include "game/base/DataKeys.h"
#include "game/base/GameConfig.h"
#include "game/base/GameReset.h"
#include "game/data/Currencies.h"
#include "game/data/GameDataManager.h"
#include "game/data/LocalizationManager.h"

Signal<> MainMenuManager::OnAllPlayerDataRetrievedEvent;
Signal<> MainMenuManager::OnUserDaraParsedEvent;
Signal<> MainMenuManager::OnReconnectionStarted;
Signal<> MainMenuManager::OnPlayerRegisteredEvent;
bool MainMenuManager::DataRetrieved = false;
float MainMenuManager::s_loadingProgress = 0;

void MainMenuManager::ClearLoadingProgress() {
  s_loadingProgress = 0;
  DataRetrieved = false;
}

static const ForgetOnReset forgetMenuProgress(&MainMenuManager::ClearLoadingProgress);

static bool s_hasGivenAccountUp = false;
static const ForgetOnReset forgetGivenUpAccount([] { s_hasGivenAccountUp = false; });

Task<> MainMenuManager::WaitForAllPlayerDataRetrieved() {
  co_await Until([] { return DataRetrieved; });
}

void MainMenuManager::OnAwake() {
  TheGameManager().ClientReadyEvent.Connect(this, [this] { Initialize(GameDataManager::Instance().userDataResult); });
  LocalizationManager::Instance().OnLanguageChanged.Connect(this, [this](std::string language) { OnLanguageChanged(language); });
  App().paused.Connect(this, [this](bool paused) {
    if (!paused) m_timeService->SetReferenceTime().Forget();
  });
  Instance();
}

Task<> MainMenuManager::Start(GetPlayerCombinedInfoResultData data) {
  Latest::Ticket newest = m_starts.Begin();
  try {
    co_await RunStart(std::move(data), newest);
    co_return;
  } catch (const ::Ended&) {
    throw;
  } catch (const std::exception& failure) {
    LogError("[MainMenuManager] the menu could not start: {}", failure.what());
  }
  if (newest) Fail(NetErrorCode::UNKNOWN);
}

void MainMenuManager::Fail(NetErrorCode cause) { GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, cause); }

void MainMenuManager::ApplyPlayerRecord(const GetPlayerCombinedInfoResultData& data) {
  if (data.UserReadOnlyData) {
    auto config = data.UserReadOnlyData->find(PlayfabKeys::REMOTE_CONFIG);
    if (config != data.UserReadOnlyData->end()) {
      ParsedJson parsed = ParseJson(config->second.Value);
      if (!parsed)
        LogError("The player's configuration cannot be read: {}", parsed.failure);
      else if (parsed.json.IsObject())
        GameConfig::LoadUserConfigToPlayerPrefs(parsed.json);
      else if (!parsed.json.IsNull())
        LogError("The player's configuration is {}", parsed.json.KindName());
    }
  }
  if (auto season = data.TitleData.find("SeasonsData"); season != data.TitleData.end()) {
    SeasonData present;
    Findings wrong = ReadJson(season->second, present);
    if (wrong.Empty())
      m_userData->CurrentSeasonData = present;
    else
      LogError("Exception rasied while parsing SeasonData: {}", wrong.Text());
  }
  m_userDataParseService->Parse(*m_userData, data);
  OnUserDaraParsedEvent();
}

Task<> MainMenuManager::RunStart(GetPlayerCombinedInfoResultData data, Latest::Ticket newest) {
  DataRetrieved = false;
  TheInput().multiTouch = false;
  LogInfo("[MainMenuManager] Initialize");
  if (data.UserData) m_userData->saved.AddArrived(*data.UserData);  // was sent later than `data` was fetched
  ApplyPlayerRecord(data);
  if (!m_userData->isTutorialStepKnown || IsLegacyTutorialInProgress()) {
    bool isCertain = co_await AskForTutorial();
    if (!newest) co_return;
    if (!isCertain) co_return Fail(NetErrorCode::UNKNOWN);  // otherwise who has finished the tutorial might begin it again
    bool isOld = IsLegacyTutorialInProgress();
    bool isStillThere = isOld && std::exchange(s_hasGivenAccountUp, !s_hasGivenAccountUp);
    if (isStillThere) co_return Fail(NetErrorCode::UNKNOWN);  // restarting once didn't help, and would go on for ever
    if (isOld) {
      LogInfo("Legacy tutorial is in progress. Restarting account...");
      co_return RestartAccount();
    }
  }
  Task<bool> background = LoadBackground(), catalog = LoadCatalog();
  Task<bool> social = m_socialClientService->Connect(m_userData->PlayerId, m_userData->SessionToken);
  co_await All(background, catalog, social);
  if (!newest) co_return;
  if (!background.Get()) co_return Fail(NetErrorCode::UNKNOWN);
  if (!catalog.Get()) co_return Fail(NetErrorCode::CATALOG_LOAD_ERROR);
  if (!social.Get()) co_return Fail(NetErrorCode::SOCIAL_CONNECT_ERROR);
  StartWhatNobodyWaitsFor();
  bool isRejoining = co_await TheGameManager().RejoinBattle();
  if (!newest) co_return;
  if (isRejoining) {
    OnReconnectionStarted();
    m_friendsService->NotifyInBattle("");
  } else {
    m_friendsService->NotifyInMenu();
  }
  DataRetrieved = true;
  OnAllPlayerDataRetrievedEvent();
  if (std::string language = std::exchange(m_pendingLanguageToSave, {}); !language.empty())
    SaveLanguage(language, m_onlineService).Forget();
}

/// Asks the backend a second time how far the player is in the tutorial, because a single answer may be incomplete, and an
/// account in the old tutorial would be given up. False if this answer is incomplete, too.
Task<bool> MainMenuManager::AskForTutorial() {
  std::vector<std::string> keys{TUTORIAL_PROGRESS_KEY, TUTORIAL_STEP_KEY};
  OnlineAnswer<GetUserDataResponse> answer = co_await m_onlineService->ClientGetUserReadOnlyData(std::move(keys));
  if (!answer || !answer.isWhole) co_return false;
  std::optional<UserDataRecords> records = std::move(answer.result.Data);
  ParseTutorial(*m_userData, PlayerRecords(records));
  co_return true;
}

void MainMenuManager::StartWhatNobodyWaitsFor() {
  m_timeService->SetReferenceTime().Forget();  // the device's clock may have changed during a battle
  if (!m_userData->saved.IsStored(PlayfabKeys::TEAMS) && !m_userData->MonsterPool.empty()) {
    LogInfo("No teams found for player in backend. Uploading");
    m_userData->SaveTeams();
  }
  m_userData->SavedEvent();  // sends what the last run couldn't send
  if (m_userData->IsInTheTutorial()) return;
  if (m_rewardedAdService) m_rewardedAdService->Initialize().Forget();
  if (m_monsterMallService) m_monsterMallService->Initialize().Forget();
}

Task<bool> MainMenuManager::LoadCatalog() {
  bool retrieved = co_await GameDataManager::Instance().RetrieveCatalog();
  if (!retrieved) {
    LogError("Error retrieving title catalog");
    co_return false;
  }
  GameDataManager::Instance().LoadCatalog();
  s_loadingProgress += 0.5f;
  co_return true;
}

Task<bool> MainMenuManager::LoadBackground() {
  int arena = m_userData->IsInTheTutorial() ? 0 : m_userData->ArenaLevel;
  std::string address = FormatText("MenuBackgrounds/arena{0}", arena);
  if (!Assets().Knows<Sprite>(address)) address = "MenuBackgrounds/arena0";  // most arenas have no background of their own
  Asset<Sprite> background = Assets().Load<Sprite>(address);
  co_await background.Loaded();
  if (!background) LogInfo("The menu has no background for arena {}: {}", arena, background.failure());
  m_backgroundImage = background;
  co_return true;
}

void MainMenuManager::OnLanguageChanged(const std::string& language) {
  if (DataRetrieved)
    SaveLanguage(language, m_onlineService).Forget();
  else
    m_pendingLanguageToSave = language;
}

Task<> MainMenuManager::SaveLanguage(std::string language, Ref<IOnlineService> online) {
  Prefs().Set("UI_Language", language);
  OnlineOutcome outcome = co_await online->ClientUpdateProfileLanguage(language.substr(0, language.find('-')));
  if (outcome)
    LogInfo("[LocalizationManager] - ClientUpdateProfileLanguage success");
  else
    LogError("[LocalizationManager] - ClientUpdateProfileLanguage failed. {}", outcome.message);
}

void MainMenuManager::PushRewardDataEvents(PlayerDataChangedEvent::DataType type, int amount, Vec3 position) {
  const CurrencyNames* currency = FindCurrency(type);
  if (!currency) return;
  int present = m_userData->Balance(currency->type);
  m_rewardEventQueue->PushEvent({.type = type, .prevValue = present, .changedAmount = amount, .position = position});
  m_userData->SetBalance(currency->type, present + amount);
}
