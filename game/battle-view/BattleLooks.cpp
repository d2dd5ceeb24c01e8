#include "game/battle-view/BattleLooks.h"

#include "game/base/Contexts.h"
#include "game/battle/Player.h"
#include "game/data/GameDataManager.h"
#include "game/data/UserData.h"

bool IsLesson() {
  Ref<UserData> user = ProjectContext::Find<UserData>();
  return user && user->IsInTheTutorial();
}

BotVisualsGenerator::Look LookOf(const Player& player) {
  const GameDataManager& data = GameDataManager::Instance();
  if (player.IsBot() && IsLesson() && data.Defaults) return {data.Defaults->Skin_Zazeda, data.Defaults->Outfit_Zazeda};
  std::optional<BotVisualsGenerator::Look> made;
  if (player.IsBot()) made = BotVisualsGenerator::GenerateVisuals(player.PlayerName, player.PlayerFame);
  return made.value_or(BotVisualsGenerator::Look{player.Skin(), player.Outfit()});
}
