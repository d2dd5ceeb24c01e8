#pragma once
#include <cstdint>
#include <string>

#include "engine/base/Signal.h"
#include "engine/base/Task.h"
#include "game/contracts/GameStates.h"

/// Controls the game's states. Lives for the whole run. It is injected, or TheGameManager() gives it.
class IGameManager {
 public:
  virtual ~IGameManager() = default;

  /// Starts the client, from the login to the menu.
  virtual void StartAsClient() = 0;
  /// Returns to a battle that isn't over yet. False if there is none.
  virtual Task<bool> RejoinBattle() = 0;
  /// Call this before the game itself ends the connection, so that this doesn't count as an error. `timeout` is in seconds.
  virtual void DisconnectGracefully(float timeout) = 0;
  virtual void RestartGame() = 0;
  /// Leaves an account that only this device knows. The next login creates a new one.
  virtual void UnlinkAccountAndRestart() = 0;

  virtual GameStateTag CurrentState() const = 0;
  /// How much of the start-up is done, from 0 to 1.
  virtual float LoadingProgress() const = 0;
  /// How much of the menu's scene is loaded, from 0 to 1.
  virtual float SceneLoadingProgress() const = 0;
  virtual bool IsClientConnected() const = 0;
  virtual int LocalPlayerCount() const = 0;

  /// Is sent when the client has arrived in the menu.
  Signal<> ClientReadyEvent;
};

/// Throws if the game manager doesn't exist yet.
IGameManager& TheGameManager();
/// Only the game manager and tests call this.
void SetGameManager(Ref<IGameManager> manager);
