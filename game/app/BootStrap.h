#pragma once
#include "game/base/ComponentReference.h"
#include "game/base/LoadingScreenManager.h"

/// Starts the game, at launch and after each restart: creates the project's services, shows the loading screen, and enters the
/// first game state.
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
