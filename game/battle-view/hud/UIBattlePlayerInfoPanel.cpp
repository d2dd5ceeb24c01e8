#include "game/battle-view/hud/UIBattlePlayerInfoPanel.h"

#include "game/base/RankIconImagesLoader.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/Player.h"
#include "game/data/GameDataLookups.h"
#include "game/data/GameIcons.h"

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
  trainerAvatarImage->SetSprite(GetSpriteForTrainer(m_player->TeamNumber()));
}
