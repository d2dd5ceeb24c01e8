#include "game/ui/common/widgets/UIPermanentCanvas.h"

#include "game/base/GameConfig.h"

void UIPermanentCanvas::OnAwake() {
  world().sceneLoaded.Connect(this, [this] { ReconnectionScreen->SetActive(false); });
}

void UIPermanentCanvas::InitializeBetaWatermark() { BetaWatermark->SetActive(GameConfig::TITLE_ID == GameConfig::BETA_TITLE_ID); }
