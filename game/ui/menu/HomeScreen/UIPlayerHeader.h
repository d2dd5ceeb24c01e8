#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/data/UserData.h"

/// Who the player is, and how famous.
class UIPlayerHeader : public Component {
 protected:
  void OnCreate() override;

 private:
  void Show();
  Ref<Label> m_playerNameText, m_playerFameText;
  Ref<Image> m_avatarImage;
  Ref<UserData> m_userData;
  COMPONENT(UIPlayerHeader, Component, FIELDS(m_playerNameText, m_playerFameText, m_avatarImage) INJECTED(m_userData))
};
