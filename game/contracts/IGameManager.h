#pragma once
#include <cstdint>
#include <string>

#include "engine/base/Signal.h"
#include "engine/base/Task.h"
#include "game/contracts/GameStates.h"

/// What the game's parts ask of the one object that drives the game states. Lives for the whole run; injected, or reached
/// with TheGameManager().
class IGameManager {
 public:
  virtual ~IGameManager() = default;

  /// Begins the start-up chain.
  virtual void StartAsClient() = 0;
  /// Goes back into a battle that isn't decided. Gives whether there is one.
  virtual Task<bool> RejoinBattle() = 0;
  /// The coming disconnection is asked for, so it is no failure; `timeout` in seconds.
  virtual void DisconnectGracefully(float timeout) = 0;
  virtual void RestartGame() = 0;
  /// Gives up an anonymous account: the next login makes a new one.
  virtual void UnlinkAccountAndRestart() = 0;

  virtual GameStateTag CurrentState() const = 0;
  /// The share of the start-up's milestones reached, 0 to 1.
  virtual float LoadingProgress() const = 0;
  /// Of the menu's scene, 0 to 1.
  virtual float SceneLoadingProgress() const = 0;
  virtual bool IsClientConnected() const = 0;
  virtual int LocalPlayerCount() const = 0;

  /// The client is ready in the menu.
  Signal<> ClientReadyEvent;
};

/// Throws before the game manager exists.
IGameManager& TheGameManager();
/// For the game manager itself, and for tests.
void SetGameManager(Ref<IGameManager> manager);
