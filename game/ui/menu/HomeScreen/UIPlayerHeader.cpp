#include "game/ui/menu/HomeScreen/UIPlayerHeader.h"

#include "game/data/GameIcons.h"

void UIPlayerHeader::OnCreate() {
  m_userData->OnUserdDataChangedEvent.Connect(this, [this] { Show(); });
  Show();
}

void UIPlayerHeader::Show() {
  m_playerNameText->SetPlain(m_userData->DisplayName());
  m_playerFameText->SetText(std::to_string(m_userData->Fame));
  m_avatarImage->SetSprite(GetSpriteForTrainer(m_userData->trainerSkinID));
}
