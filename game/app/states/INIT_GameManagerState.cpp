#include "game/app/states/INIT_GameManagerState.h"

#include "engine/base/Log.h"
#include "engine/device/Display.h"
#include "engine/render/Gpu.h"
#include "game/app/GameManager.h"
#include "game/base/AudioManager.h"
#include "game/base/LoadingScreenManager.h"
#include "game/battle/BattleEvents.h"
#include "game/data/GameDataManager.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MainMenuManager.h"
#include "game/data/MonsterHeads.h"
#include "game/data/TextureBaker.h"

void INIT_GameManagerState::SetUpPlatform() {
  Display().frameRate = 60;
  Display().verticalSync = 1;
  Display().SetStayAwake(true);
  GameDataManager& data = GameDataManager::Instance();
  data.Initialize();
  for (const Template& shown : {data.BattlePrefab, data.PlayerPrefab, data.MonsterPrefab})
    if (shown) machine().manager().client().RegisterTemplate(shown);
  m_audio->OnStart();
  if (Gpu::Context()) LogInfo("GraphicsFormat R8G8B8A8_UNorm supported");  // OpenGL ES 3 always has it
  if (!m_localNotifications->Initialize()) LogError("Local notifications cannot be shown");
}

void INIT_GameManagerState::DropWhatWasBefore() {
  BattleEvents().CleanUp();
  TextureBaker::Instance().CleanCache();
  CleanHeadSpritesCache();
  UnloadAllSkinPrefabs();
}

Task<> INIT_GameManagerState::Start() {
  SetUpPlatform();
  DropWhatWasBefore();
  MainMenuManager::ClearLoadingProgress();
  machine().ClearMenuLoadingTask();
  co_await LocalizationManager::Instance().LoadLocalizationAssets();
  GameEvents().OnGameLoadingMilestoneEvent(LoadingMilestones::LOCALIZATION_ASSETS);
  machine().GoToState(GameStateTag::AUTHENTICATION);
  Task<> shown = LoadingScreenManager::Instance().Show();
  machine().ReadMenuFiles();
  co_await shown;
  machine().StartLoadingMenu();
}
