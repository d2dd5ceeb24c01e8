#pragma once
#include "game/base/SceneSingleton.h"

/// Lies above all scenes. Tells the player that the game returns to a battle, and marks beta versions.
class UIPermanentCanvas : public SceneSingleton<UIPermanentCanvas> {
 public:
  void InitializeBetaWatermark();
  /// Shows the message until the arena's monsters are visible, or the way has ended elsewhere.
  void ShowReconnection();

 protected:
  void OnAwake() override;

 private:
  Ref<Object> ReconnectionScreen, BetaWatermark;
  COMPONENT(UIPermanentCanvas, SceneSingleton<UIPermanentCanvas>, FIELDS(ReconnectionScreen, BetaWatermark))
};
