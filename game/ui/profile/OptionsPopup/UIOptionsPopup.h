#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Slider.h"
#include "game/base/AudioManager.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/profile/OptionsPopup/OptionsPopupController.h"

/// Has the volumes, the language and the account, and buttons for everything that is seldom needed.
class UIOptionsPopup : public Screen {
 public:
  void AccountButtonOnClick() { m_optionsPopupController->GoToAccountPopup(); }

 protected:
  void OnAwake() override;
  Task<> OnOpen() override;

 private:
  void Hear(const Ref<Slider>& slider, int channel);
  void UpdateAccountButtonState();

  Ref<Slider> generalSlider, musicSlider, effectsSlider;
  Ref<Image> accountButton, m_accountIcon;
  Ref<Label> m_accountText, languageButtonText;
  std::vector<Asset<Sprite>> m_accountSprites, m_accountIcons;  // without and with an e-mail address
  Ref<UserData> m_userData;
  Ref<OptionsPopupController> m_optionsPopupController;
  Ref<AudioManager> m_audio;
  COMPONENT(UIOptionsPopup, Screen,
            FIELDS(generalSlider, musicSlider, effectsSlider, accountButton, m_accountIcon, m_accountText, languageButtonText,
                   m_accountSprites, m_accountIcons) INJECTED(m_userData, m_optionsPopupController, m_audio)
                CALLS(AccountButtonOnClick))
};
