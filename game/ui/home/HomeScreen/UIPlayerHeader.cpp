#include "game/ui/home/HomeScreen/UIPlayerHeader.h"

#include "engine/base/Format.h"
#include "game/base/RankIconImagesLoader.h"
#include "game/data/GameIcons.h"
#include "game/data/MainMenuManager.h"
#include "game/data/RankProgress.h"

void UIPlayerHeader::OnCreate() {
  m_avatarImage->SetEnabled(false);
  m_userData->OnUserdDataChangedEvent.Connect(this, [this] { Show(); });
  MainMenuManager::OnAllPlayerDataRetrievedEvent.Connect(this, [this] { Show(); });
  Show();
}

void UIPlayerHeader::Show() {
  m_playerNameText->SetPlain(m_userData->DisplayName());
  m_playerFameText->SetText(FormatNumber(m_userData->Fame, "#,0", ' '));
  RankProgress progress(m_userData->Fame);
  m_rankImage->SetSprite(RankIconImagesLoader::LoadRankSprite(int(progress.rank), RankIconSize::SMALL));
  m_wayToNextRank->Show(progress.share);
  if (MainMenuManager::DataRetrieved) ShowPortrait(m_portraits.Begin()).Forget();
}

/// Shows the trainer's present portrait. Until it is ready the frame stays empty, as another face would only appear for a moment.
Task<> UIPlayerHeader::ShowPortrait(Latest::Ticket newest) {
  Asset<Sprite> portrait;
  if (m_portraitService) {
    const CharacterConfig& look = m_userData->CharacterConfig;
    std::shared_ptr<const Outfit> outfit = look.GetCurrentOutfit();
    portrait = co_await m_portraitService->GetCharacterHeadshot(m_userData->PlayerId, look.Skin, outfit ? *outfit : Outfit());
  }
  if (!newest) co_return;
  if (!portrait && !m_avatarImage->enabled()) portrait = GetSpriteForTrainer(m_userData->trainerSkinID);  // none can be drawn
  if (portrait) m_avatarImage->SetSprite(portrait);
  m_avatarImage->SetEnabled(true);
}
