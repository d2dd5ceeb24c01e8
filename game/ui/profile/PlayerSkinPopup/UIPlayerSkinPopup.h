#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/contracts/IPlayerNames.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"

/// Lets the player choose one of the simple avatars, which are used where no trainer can be drawn.
class UIPlayerSkinPopup : public Screen {
 public:
  Signal<> OnPlayerSkinChangedEvent;
  void OnNextTrainerButtonClick() { Show(m_chosen + 1); }
  void OnPreviousTrainerButtonClick() { Show(m_chosen - 1); }
  void OnNextButtonClick() { RequestChangeAvatar().Forget(); }

 protected:
  Task<> OnOpen() override;

 private:
  void Show(int avatar);
  Task<> RequestChangeAvatar();

  int m_chosen = 0;  // only becomes the player's avatar when the server has agreed
  Ref<Image> m_trainerImage;
  Ref<Label> m_titleLabel;
  Ref<Object> m_okButton, m_loadingEffect;
  Ref<UserData> m_userData;
  Ref<IPlayerNames> m_names;
  COMPONENT(UIPlayerSkinPopup, Screen,
            FIELDS(m_trainerImage, m_titleLabel, m_okButton, m_loadingEffect) INJECTED(m_userData, m_names)
                CALLS(OnNextTrainerButtonClick, OnPreviousTrainerButtonClick, OnNextButtonClick))
};
