#include "game/battle-view/BattleLooks.h"

#include "game/base/Contexts.h"
#include "game/battle/Player.h"
#include "game/data/GameDataManager.h"
#include "game/data/UserData.h"

namespace {
/// The tutorial chooses how its opponents look.
bool IsInTutorial() {
  Ref<UserData> user = ProjectContext::Exists() ? ProjectContext::Instance().injector().TryGet<UserData>() : Ref<UserData>();
  return user && user->IsInTheTutorial();
}
}  // namespace

BotVisualsGenerator::Look LookOf(const Player& player) {
  const GameDataManager& data = GameDataManager::Instance();
  bool hasOwnLook = !player.IsBot() || (player.Skin().NotEmpty() && IsInTutorial());
  if (hasOwnLook || !data.TrainerCategoryDefs || !data.TrainerColorOptions) return {player.Skin(), player.Outfit()};
  return BotVisualsGenerator::GenerateVisuals(player.PlayerName, player.PlayerFame, data.TrainerVisualDefs,
                                              *data.TrainerColorOptions, data.TrainerCategoryDefs->Categories);
}
