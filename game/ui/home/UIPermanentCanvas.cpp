#include "game/ui/home/UIPermanentCanvas.h"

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
  constexpr float settling = 0.15f;  // by then the skills' pictures have been loaded
  OnArenaShown().Connect(this, [this] { world().After(*object, settling, [this] { ReconnectionScreen->SetActive(false); }); });
}

void UIPermanentCanvas::InitializeBetaWatermark() { BetaWatermark->SetActive(GameConfig::TITLE_ID == GameConfig::BETA_TITLE_ID); }
