#include "game/ui/home/MatchmakingScreen/UIMatchmakingTrainer.h"

#include "engine/base/Format.h"
#include "game/base/RankIconImagesLoader.h"
#include "game/data/GameDataLookups.h"
#include "game/data/GameIcons.h"

void UIMatchmakingTrainer::ShowPerson(std::string_view name, int fame) {
  m_name->SetPlain(name);
  m_fame->SetText(FormatNumber(fame, "#,0", ' '));
  m_rankIcon->SetSprite(RankIconImagesLoader::LoadRankSprite(int(GetVisualRankFromFame(fame)), RankIconSize::SMALL));
  m_trainerHeadshot->SetSprite(m_characterHeadshotHelper ? GetSpriteForUnknownTrainer() : GetSpriteForTrainer(0));
}

Task<> UIMatchmakingTrainer::ShowFigure(Skin skin, Outfit outfit) {
  if (m_trainerImage->enabled() && m_character->Skin() == skin && m_character->Outfit() == outfit) co_return;
  m_trainerImage->SetEnabled(false);
  Task<> dressing = m_character->Initialize(std::move(skin), std::move(outfit));
  co_await First(dressing);  // if this fails, only the log tells it, and the battle still begins
  m_trainerImage->SetEnabled(dressing.Succeeded());
}

Task<> UIMatchmakingTrainer::ShowPortrait(std::string id) {
  if (!m_characterHeadshotHelper) co_return;
  Task<Asset<Sprite>> taking =
      m_characterHeadshotHelper->GetCharacterHeadshot(std::move(id), m_character->Skin(), m_character->Outfit());
  co_await First(taking);
  if (taking.Succeeded() && taking.Get()) m_trainerHeadshot->SetSprite(taking.Get());
}

void UIMatchmakingTrainer::Hide() {
  ShowPlate(false);
  m_trainerImage->SetEnabled(false);
}
