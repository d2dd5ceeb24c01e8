#include "game/testscenes/matchmaking/FakeMatchmakingService.h"

#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"

namespace {
PlayerInfoForClient InventedBot() {
  std::string number = std::to_string(Random(uint64_t(Time().real * 1000)).Whole(0, 99));
  PlayerInfoForClient bot;
  bot.PlayerId = number + "_FakeEnemyPlayerId";
  bot.DisplayName = number + "_FakeEnemy";
  bot.skin.emplace();
  bot.outfit.emplace();
  bot.Fame = 85;
  bot.IsBot = true;
  return bot;
}
}  // namespace

Task<ClientCheckVersionResponse> FakeMatchmakingService::CheckClientVersion() {
  co_await Until([] { return false; });
  co_return {};
}

Task<ClientValidateRoomResponse> FakeMatchmakingService::ClientValidateRoom(std::string) {
  co_await Until([] { return false; });
  co_return {};
}

void FakeMatchmakingService::Tell(PlayerMatchmakingStatus status, std::vector<PlayerInfoForClient> enemies) {
  ClientMatchmakeResponse report;
  report.Status = status;
  report.EnemiesPlayerInfo = std::move(enemies);
  OnMatchmakeStateChangeEvent(true, report);
}

void FakeMatchmakingService::Update() {
  auto isPressed = [](int digit) { return Keys(KeyCode(int(KeyCode::Keypad1) + digit - 1)).pressed; };
  if (isPressed(1)) Tell(PlayerMatchmakingStatus::INITIALIZING);
  if (isPressed(2)) {
    OnTicketCreationSuccess();
    Tell(PlayerMatchmakingStatus::WAITING_FOR_MATCH);
  }
  if (isPressed(3)) Tell(PlayerMatchmakingStatus::MATCHED, {InventedBot()});
}
