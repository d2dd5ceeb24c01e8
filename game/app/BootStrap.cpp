#include "game/app/BootStrap.h"

#include "engine/base/Log.h"
#include "engine/device/Alert.h"
#include "engine/device/App.h"
#include "game/app/GameManager.h"

Task<> BootStrap::Start() {
  Task<> starting = StartGame();
  std::string failure;
  try {
    co_await starting;
    co_return;
  } catch (const ::Ended&) {
    throw;
  } catch (const std::exception& thrown) {
    failure = thrown.what();
  }
  LogError("The game cannot start: {}", failure);
  std::vector<std::string> buttons{"OK"};
  Task<int> answer = Alert("Vornhelm cannot start", failure, buttons);
  co_await answer;
  App().Quit();
}

Task<> BootStrap::StartGame() {
  LogInfo("InitializeProjectContext: start");
  ProjectContext::Instance();
  LogInfo("InitializeProjectContext: end");
  Task<> manager = WaitForGameManagerInstance();
  co_await manager;
  Task<> screen = CreateLoadingScreen();
  co_await screen;
  GameManager::Instance()->StartAsClient();
}

Task<> BootStrap::WaitForGameManagerInstance() {
  LogInfo("[BootStrap] Waiting for GameManager singleton to exists");
  int frames = 0;
  for (; !GameManager::Instance(); frames++) co_await NextFrame();
  LogInfo("[BootStrap] Waited for GameManager to exist for {} frames", frames);
}

Task<> BootStrap::CreateLoadingScreen() {
  if (world().First<LoadingScreenManager>()) co_return;  // a restart: it is still there
  Task<Ref<LoadingScreenManager>> making = m_loadingScreenReference.InstantiateAsync(m_loadingScreenReference, {});
  Ref<LoadingScreenManager> screen = co_await making;
  if (!screen) throw std::runtime_error("there is no loading screen at \"" + m_loadingScreenReference.address + "\"");
  screen->object->Get<Canvas>()->SetEnabled(false);
  Task<Asset<Sprite>> warming = screen->LoadBackgroundImage();
  co_await warming;
}
