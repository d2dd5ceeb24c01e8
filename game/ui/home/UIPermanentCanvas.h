#pragma once
#include "game/base/SceneSingleton.h"

/// Lies over every scene: what tells of a battle that is being rejoined, and the mark of beta versions.
class UIPermanentCanvas : public SceneSingleton<UIPermanentCanvas> {
 public:
  void InitializeBetaWatermark();
  /// Until the arena shows its monsters, or the way has led elsewhere.
  void ShowReconnection();

 protected:
  void OnAwake() override;

 private:
  Ref<Object> ReconnectionScreen, BetaWatermark;
  COMPONENT(UIPermanentCanvas, SceneSingleton<UIPermanentCanvas>, FIELDS(ReconnectionScreen, BetaWatermark))
};
