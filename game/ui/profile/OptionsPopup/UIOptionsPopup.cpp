#include "game/ui/profile/OptionsPopup/UIOptionsPopup.h"

#include "game/base/AudioManager.h"
#include "game/data/LocalizationManager.h"

void UIOptionsPopup::OnAwake() {
  Hear(generalSlider, int(AudioManager::AudioChannel::Master));
  Hear(effectsSlider, int(AudioManager::AudioChannel::Sound));
  Hear(musicSlider, int(AudioManager::AudioChannel::Music));
  m_optionsPopupController->OnUserAccountClosedEvent.Connect(this, [this] { UpdateAccountButtonState(); });
}

void UIOptionsPopup::Hear(const Ref<Slider>& slider, int number) {
  auto channel = AudioManager::AudioChannel(number);
  slider->Show(float(m_audio->GetVolume(channel)) / 100);
  slider->changed.Connect(this, [channel, this](float value) { m_audio->SetVolume(channel, int(value * 100)); });
}

/// The button is red until the account has an e-mail address.
void UIOptionsPopup::UpdateAccountButtonState() {
  bool isSafe = !m_userData->isAnonymousLogin;
  accountButton->SetSprite(m_accountSprites[isSafe]);
  m_accountIcon->SetSprite(m_accountIcons[isSafe]);
  m_accountText->SetText(GetLocalizedValue(isSafe ? "AccountBtn_Connected" : "AccountBtn_Disconnected"));
}

Task<> UIOptionsPopup::OnOpen() {
  UpdateAccountButtonState();
  const Asset<LocalizedLanguageDef>& language = LocalizationManager::Instance().CurLanguage();
  languageButtonText->SetText(language ? language->LanguageDisplayName : "English");
  return DoneTask();
}
