#include "game/battle-view/hud/UIBattlePlayerInfoPanel.h"

#include "engine/base/Format.h"
#include "game/base/Contexts.h"
#include "game/base/RankIconImagesLoader.h"
#include "game/battle-view/BattleLooks.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/Player.h"
#include "game/contracts/IProfilePictures.h"
#include "game/data/GameDataLookups.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"

void UIBattlePlayerInfoPanel::Initialize(Player& player) {
  m_player = &player;
  BattleEvents().ClientOnPlayerInitialized.Connect(this, [this](Player& other) {
    if (m_player == &other) Show();
  });
  Show();
}

void UIBattlePlayerInfoPanel::Show() {
  bool isGuide = m_player->IsBot() && IsLesson();
  playerNameText->SetPlain(isGuide ? GetLocalizedValue("ZazedaPlayerName") : m_player->PlayerName);
  int fame = m_player->PlayerFame;
  if (fameText) fameText->SetText(FormatNumber(fame, "#,0", ' '));
  if (rankIconImage)
    rankIconImage->SetSprite(RankIconImagesLoader::LoadRankSprite(int(GetVisualRankFromFame(fame)), RankIconSize::SMALL));
  if (fameText) fameText->object->SetActive(!IsLesson());
  if (rankIconImage) rankIconImage->object->SetActive(!IsLesson());
  ShowPortrait(m_portraits.Begin()).Forget();
}

/// Until the portrait is ready, it shows an unknown trainer. If there is no service for portraits, it shows a drawn one.
Task<> UIBattlePlayerInfoPanel::ShowPortrait(Latest::Ticket newest) {
  Ref<ITrainerPortraits> portraits = ProjectContext::Find<ITrainerPortraits>();
  trainerAvatarImage->SetSprite(portraits ? GetSpriteForUnknownTrainer() : GetSpriteForTrainer(m_player->TeamNumber()));
  if (!portraits) co_return;
  BotVisualsGenerator::Look look = LookOf(*m_player);
  Asset<Sprite> portrait = co_await portraits->GetCharacterHeadshot(m_player->PlayerId(), look.Skin, look.Outfit);
  if (newest && portrait) trainerAvatarImage->SetSprite(portrait);
}
