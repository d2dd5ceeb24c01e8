#pragma once
#include "game/base/ComponentReference.h"
#include "game/base/LoadingScreenManager.h"

/// Starts the game from the first scene, at launch and after every restart: the project's services, the loading screen,
/// then the first game state.
class BootStrap : public Component {
 protected:
  void OnStart() override { Start().Forget(); }

 private:
  Task<> Start();
  Task<> StartGame();
  Task<> WaitForGameManagerInstance();
  Task<> CreateLoadingScreen();

  ComponentReference<LoadingScreenManager> m_loadingScreenReference;
  COMPONENT(BootStrap, Component, FIELDS(m_loadingScreenReference))
};
