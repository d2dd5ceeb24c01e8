#include "game/connectivity/NullMatchmakingService.h"

#include "engine/input/Input.h"

void NullMatchmakingService::Update() {
  if (Keys(KeyCode('m')).pressed) OnTicketCreationSuccess();
  if (!Keys(KeyCode('n')).pressed) return;
  ClientMatchmakeResponse report;
  report.Status = PlayerMatchmakingStatus::MATCHED;
  report.ServerAddress = "127.0.0.1";
  report.EnemiesPlayerInfo = {
      {.DisplayName = "FakePlayer", .PlayerId = "FakePlayerId", .skin = Skin{}, .outfit = Outfit{}, .Fame = 100}};
  OnMatchmakeStateChangeEvent(true, report);
}
