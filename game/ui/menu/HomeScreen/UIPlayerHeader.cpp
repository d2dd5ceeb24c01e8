#include "game/ui/menu/HomeScreen/UIPlayerHeader.h"

#include "game/base/RankIconImagesLoader.h"
#include "game/data/GameDataLookups.h"
#include "game/data/GameIcons.h"
#include "game/data/MainMenuManager.h"

void UIPlayerHeader::OnCreate() {
  m_avatarImage->SetSprite(GetSpriteForTrainer(m_userData->trainerSkinID));
  m_userData->OnUserdDataChangedEvent.Connect(this, [this] { Show(); });
  MainMenuManager::OnAllPlayerDataRetrievedEvent.Connect(this, [this] { Show(); });
  Show();
}

void UIPlayerHeader::Show() {
  m_playerNameText->SetPlain(m_userData->DisplayName());
  m_playerFameText->SetText(std::to_string(m_userData->Fame));
  int rank = int(GetVisualRankFromFame(m_userData->Fame));
  m_rankImage->SetSprite(RankIconImagesLoader::LoadRankSprite(rank, RankIconSize::SMALL));
  if (MainMenuManager::DataRetrieved) ShowPortrait(m_portraits.Begin()).Forget();
}

/// The drawn one stays until it is taken, and where nobody takes any.
Task<> UIPlayerHeader::ShowPortrait(Latest::Ticket newest) {
  if (!m_portraitService) co_return;
  const CharacterConfig& look = m_userData->CharacterConfig;
  std::shared_ptr<const Outfit> outfit = look.GetCurrentOutfit();
  Task<Asset<Sprite>> taking =
      m_portraitService->GetCharacterHeadshot(m_userData->PlayerId, look.Skin, outfit ? *outfit : Outfit());
  Asset<Sprite> portrait = co_await taking;
  if (newest && portrait) m_avatarImage->SetSprite(portrait);
}
