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

/// The whole client with its own content, against a local world in the same process; alerts are answered by the test.
struct ClientTest : testing::Test {
  Client client;
  TestWorld localWorld;

  ClientTest() {
    ResetGame();          // tests of screens leave what they have loaded
    Prefs().RemoveAll();  // a new device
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
    WaitForWorkers();                                                 // some measure the way to the local world, which goes next
    MainLoop::Get().RunUntil([] { return HttpUnderWay() == 0; }, 1);  // or a late call would fail in the next test
    GameManager::makeStates = MakeClientStates;
  }
  void FindLocalWorld() {
    GameConfig::BACKEND_ADDRESS = localWorld->web.address();
    GameConfig::MATCHMAKING_SERVICE_PORT = localWorld->matchmakerWeb.port();
    GameConfig::SOCIAL_SERVER_PORT = localWorld->social.port();
  }
  /// The program ends, with all that it knows. What it has stored stays.
  void Quit() {
    for (Object* root : client.world.SceneRoots()) client.world.Destroy(root);  // with all that they are still loading
    client.world.Destroy(GameManager::Instance() ? GameManager::Instance()->object : nullptr);
    if (auto* loading = client.world.First<LoadingScreenManager>(true)) client.world.Destroy(loading->object);
    if (ProjectContext::Exists()) client.world.Destroy(ProjectContext::Instance().object);
    for (Component* component : client.world.All<Component>(true)) {  // what outlives scenes, but for the game server's
      Object* object = component->object;
      bool isServers = object->Get<NetObject>() || object->Get<RoomInterestManagement>();
      if (!object->parent() && !isServers) client.world.Destroy(object);
    }
    ResetGame();
  }

  /// Frames of a tenth of a second, unless told otherwise; between them, what sockets and workers bring may arrive.
  /// Whoever owes an answer gets 20 real ms a frame, or a busy machine would run into the client's limits.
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
    if (!ProjectContext::Exists()) return false;
    Ref<SocialClientService> social = ProjectContext::Instance().injector().TryGet<SocialClientService>();
    return social && social->State() == SocialClient::States::Connecting;
  }
  bool Reach(GameStateTag state) {
    return FramesUntil([state] { return GameManager::Instance() && GameManager::Instance()->CurrentState() == state; });
  }
  void Start() { client.world.LoadScene("Bootstrap"); }
  ClientStateMachine& machine() { return GameManager::Instance()->machine(); }
};
