#pragma once
#include "engine/base/Turns.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Slider.h"
#include "game/contracts/IProfilePictures.h"
#include "game/data/UserData.h"

/// Shows the player's portrait, name and fame, and how far the next rank is.
class UIPlayerHeader : public Component {
 protected:
  void OnCreate() override;

 private:
  void Show();
  Task<> ShowPortrait(Latest::Ticket newest);
  Ref<Label> m_playerNameText, m_playerFameText;
  Ref<Image> m_avatarImage, m_rankImage;
  Ref<Slider> m_wayToNextRank;
  Latest m_portraits;
  Ref<UserData> m_userData;
  Ref<ITrainerPortraits> m_portraitService;  // empty in menus that have no trainers
  COMPONENT(UIPlayerHeader, Component,
            FIELDS(m_playerNameText, m_playerFameText, m_avatarImage, m_rankImage, m_wayToNextRank)
                INJECTED(m_userData, m_portraitService))
};
