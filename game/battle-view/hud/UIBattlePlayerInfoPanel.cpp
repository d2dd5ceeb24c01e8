#include "game/battle-view/hud/UIBattlePlayerInfoPanel.h"

#include "game/base/Contexts.h"
#include "game/base/RankIconImagesLoader.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/Player.h"
#include "game/contracts/IProfilePictures.h"
#include "game/data/GameDataLookups.h"
#include "game/data/GameIcons.h"
#include "game/figures/trainer/BotVisualsGenerator.h"

void UIBattlePlayerInfoPanel::Initialize(Player& player) {
  m_player = &player;
  BattleEvents().ClientOnPlayerInitialized.Connect(this, [this](Player& other) {
    if (m_player == &other) Show();
  });
  Show();
}

void UIBattlePlayerInfoPanel::Show() {
  playerNameText->SetPlain(m_player->PlayerName);
  int fame = m_player->PlayerFame;
  if (fameText) fameText->SetText(std::to_string(fame));
  if (rankIconImage)
    rankIconImage->SetSprite(RankIconImagesLoader::LoadRankSprite(int(GetVisualRankFromFame(fame)), RankIconSize::SMALL));
  ShowPortrait(m_portraits.Begin()).Forget();
}

/// A drawn one until it is taken, and where nobody takes any. Bots have no look of their own.
Task<> UIBattlePlayerInfoPanel::ShowPortrait(Latest::Ticket newest) {
  trainerAvatarImage->SetSprite(GetSpriteForTrainer(m_player->TeamNumber()));
  Ref<ITrainerPortraits> portraits;
  if (ProjectContext::Exists()) portraits = ProjectContext::Instance().injector().TryGet<ITrainerPortraits>();
  const GameDataManager& data = GameDataManager::Instance();
  if (!portraits || !data.TrainerCategoryDefs || !data.TrainerColorOptions) co_return;
  BotVisualsGenerator::Look look{m_player->Skin(), m_player->Outfit()};
  if (m_player->IsBot())
    look = BotVisualsGenerator::GenerateVisuals(m_player->PlayerName, m_player->PlayerFame, data.TrainerVisualDefs,
                                                *data.TrainerColorOptions, data.TrainerCategoryDefs->Categories);
  Task<Asset<Sprite>> taking = portraits->GetCharacterHeadshot(m_player->PlayerName, look.Skin, look.Outfit);
  Asset<Sprite> portrait = co_await taking;
  if (newest && portrait) trainerAvatarImage->SetSprite(portrait);
}
