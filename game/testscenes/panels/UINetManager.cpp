#include "game/testscenes/panels/UINetManager.h"

#include "engine/base/Log.h"
#include "engine/net/NetManager.h"
#include "engine/net/NetRole.h"
#include "game/base/AudioManager.h"
#include "game/base/LoggingSetup.h"
#include "game/contracts/IGameManager.h"

void UINetManager::OnStart() {
  InitializeLogging();
  AudioManager::Instance().OnStart();
  home = object->Find("Panel")->Find("Home");
  inGame = object->Find("Panel")->Find("InGame");
}

void UINetManager::OnUpdate(float) {
  bool isRunning = Role().clientConnected || Role().serverActive || inClientMode;
  home->SetActive(!isRunning);
  inGame->SetActive(isRunning);
}

void UINetManager::StartClient() {
  home->SetActive(false);
  TheGameManager().StartAsClient();
  inClientMode = true;
}

void UINetManager::StartLocalHost() { NetManager::Instance()->StartHost(); }

void UINetManager::StartServer() { LogError("NOT COMPILED WITH SERVER DIRECTIVE"); }

void UINetManager::Stop() {
  if (Role().clientActive) TheGameManager().DisconnectGracefully(0.5f);  // comes first, so that the disconnection isn't an error
  if (Role().serverActive) NetManager::Instance()->StopServer();
}

void UIServer::StopServer() { NetManager::Instance()->StopServer(); }
