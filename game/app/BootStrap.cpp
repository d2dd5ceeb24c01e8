#include "game/app/BootStrap.h"

#include "engine/base/Log.h"
#include "engine/device/Alert.h"
#include "engine/device/App.h"
#include "game/app/GameManager.h"

Task<> BootStrap::Start() {
  std::string failure;
  try {
    co_await StartGame();
    co_return;
  } catch (const ::Ended&) {
    throw;
  } catch (const std::exception& thrown) {
    failure = thrown.what();
  }
  LogError("The game cannot start: {}", failure);
  std::vector<std::string> buttons{"OK"};
  co_await Alert("Vornhelm cannot start", failure, buttons);
  App().Quit();
}

Task<> BootStrap::StartGame() {
  LogInfo("InitializeProjectContext: start");
  ProjectContext::Instance();
  LogInfo("InitializeProjectContext: end");
  co_await WaitForGameManagerInstance();
  co_await CreateLoadingScreen();
  GameManager::Instance()->StartAsClient();
}

Task<> BootStrap::WaitForGameManagerInstance() {
  LogInfo("[BootStrap] Waiting for GameManager singleton to exists");
  int frames = 0;
  for (; !GameManager::Instance(); frames++) co_await NextFrame();
  LogInfo("[BootStrap] Waited for GameManager to exist for {} frames", frames);
}

Task<> BootStrap::CreateLoadingScreen() {
  if (world().First<LoadingScreenManager>()) co_return;  // after a restart the loading screen already exists
  Ref<LoadingScreenManager> screen = co_await m_loadingScreenReference.InstantiateAsync(m_loadingScreenReference, {});
  if (!screen) throw std::runtime_error("there is no loading screen at \"" + m_loadingScreenReference.address + "\"");
  screen->object->Get<Canvas>()->SetEnabled(false);
  co_await screen->LoadBackgroundImage();
}
