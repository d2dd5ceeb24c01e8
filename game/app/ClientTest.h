#pragma once
#include "engine/assets/Content.h"
#include "engine/base/MainLoop.h"
#include "engine/base/Threads.h"
#include "engine/device/Alert.h"
#include "engine/device/Prefs.h"
#include "engine/net/Http.h"
#include "engine/objects/TemplateData.h"
#include "engine/render/Loaders.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/app/GameManager.h"
#include "game/app/classes.h"
#include "game/app/states/States.h"
#include "game/base/AudioManager.h"
#include "game/base/GameConfig.h"
#include "game/base/GameReset.h"
#include "game/base/LoadingScreenManager.h"
#include "game/battle/RoomInterestManagement.h"
#include "game/connectivity/social/SocialClientService.h"
#include "game/data/GameDataManager.h"
#include "game/data/MainMenuManager.h"
#include "localworld/TestWorld.h"

/// The whole client with its own content, and a local world as its servers in the same process. The test answers alerts.
struct ClientTest : testing::Test {
  Client client;
  TestWorld localWorld;

  ClientTest() {
    ResetGame();          // other tests may have left something in memory
    Prefs().RemoveAll();  // the device is new
    RegisterRenderLoaders();
    RegisterTemplateLoaders();
    RegisterAllClasses();
    AddPictures(1);
    AddContent();
    AddSounds();
    AudioManager::Instance().Initialize();
    localWorld->StartGames(client.world, 0);
    FindLocalWorld();
  }
  ~ClientTest() {
    Quit();
    WaitForWorkers();  // some measure the latency to the local world
    GameManager::makeStates = MakeClientStates;
  }
  void FindLocalWorld() {
    GameConfig::BACKEND_ADDRESS = localWorld->web.address();
    GameConfig::MATCHMAKING_SERVICE_PORT = localWorld->matchmakerWeb.port();
    GameConfig::SOCIAL_SERVER_PORT = localWorld->social.port();
  }
  /// Ends the program. What it has stored on the device stays.
  void Quit() {
    for (Object* root : client.world.SceneRoots()) client.world.Destroy(root);  // this also stops what they are loading
    client.world.Destroy(GameManager::Instance() ? GameManager::Instance()->object : nullptr);
    if (auto* loading = client.world.First<LoadingScreenManager>(true)) client.world.Destroy(loading->object);
    if (ProjectContext::Exists()) client.world.Destroy(ProjectContext::Instance().object);
    for (Component* component : client.world.All<Component>(true)) {  // the game server's objects stay
      Object* object = component->object;
      bool isServers = object->Get<NetObject>() || object->Get<RoomInterestManagement>();
      if (!object->parent() && !isServers) client.world.Destroy(object);
    }
    client.world.Release();  // the scenes' services, too, or late answers would still reach them
    ResetGame();
  }

  /// Runs frames of a tenth of a second until the condition is true. Network and workers get real time in between. If an answer
  /// is missing, each frame waits up to 20 ms for it, as a busy machine would otherwise be too slow for the client.
  bool FramesUntil(const std::function<bool()>& condition, int frames = 3000, double seconds = 0.1) {
    for (int i = 0; i < frames && !condition(); i++) {
      MainLoop::Get().RunUntil([] { return false; }, 0.001);
      MainLoop::Get().RunUntil([this] { return !IsAnswerDue(); }, 0.02);
      client.world.Frame(seconds);
    }
    return condition();
  }
  bool IsAnswerDue() {
    if (HttpUnderWay() > localWorld->backend.faults.delayed()) return true;
    Ref<SocialClientService> social = ProjectContext::Find<SocialClientService>();
    return social && social->State() == SocialClient::States::Connecting;
  }
  bool Reach(GameStateTag state) {
    return FramesUntil([state] { return GameManager::Instance() && GameManager::Instance()->CurrentState() == state; });
  }
  void Start() { client.world.LoadScene("Bootstrap"); }
  ClientStateMachine& machine() { return GameManager::Instance()->machine(); }
};
