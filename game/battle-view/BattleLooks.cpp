#include "game/battle-view/BattleLooks.h"

#include "game/base/Contexts.h"
#include "game/battle/Player.h"
#include "game/data/GameDataManager.h"
#include "game/data/UserData.h"

bool IsLesson() {
  Ref<UserData> user = ProjectContext::Exists() ? ProjectContext::Instance().injector().TryGet<UserData>() : Ref<UserData>();
  return user && user->IsInTheTutorial();
}

BotVisualsGenerator::Look LookOf(const Player& player) {
  const GameDataManager& data = GameDataManager::Instance();
  if (player.IsBot() && IsLesson() && data.Defaults) return {data.Defaults->Skin_Zazeda, data.Defaults->Outfit_Zazeda};
  bool hasOwnLook = !player.IsBot();
  if (hasOwnLook || !data.TrainerCategoryDefs || !data.TrainerColorOptions) return {player.Skin(), player.Outfit()};
  return BotVisualsGenerator::GenerateVisuals(player.PlayerName, player.PlayerFame, data.TrainerVisualDefs,
                                              *data.TrainerColorOptions, data.TrainerCategoryDefs->Categories);
}
