#include "game/ui/common/widgets/UIPermanentCanvas.h"

#include "game/base/GameConfig.h"
#include "game/contracts/ArenaShown.h"

void UIPermanentCanvas::OnAwake() {
  world().sceneLoaded.Connect(this, [this](const std::string& scene) {
    if (scene == "Menu" || scene == "Bootstrap") ReconnectionScreen->SetActive(false);
  });
}

void UIPermanentCanvas::ShowReconnection() {
  ReconnectionScreen->SetActive(true);
  OnArenaShown().Disconnect(this);
  OnArenaShown().Connect(this, [this] { ReconnectionScreen->SetActive(false); });
}

void UIPermanentCanvas::InitializeBetaWatermark() { BetaWatermark->SetActive(GameConfig::TITLE_ID == GameConfig::BETA_TITLE_ID); }
