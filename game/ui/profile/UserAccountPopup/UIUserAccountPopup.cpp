#include "game/ui/profile/UserAccountPopup/UIUserAccountPopup.h"

Task<> UIUserAccountPopup::OnOpen() {
  m_isOpen = true;
  userAccountText->SetPlain(m_userData->EmailAddr());
  bool wantsToRegister = m_userAccountPopupData->section == UserAccountPopupData::Section::REGISTER;
  wantsToRegister && m_userData->isAnonymousLogin ? OpenRegisterWindow() : OpenLoginWindow();
  return DoneTask();
}

void UIUserAccountPopup::OnClose() {
  if (!std::exchange(m_isOpen, false) || object->IsEnding()) return;  // nothing is left to do if the menu ends
  ShowOnly({});                                                       // the next time each form begins again
  m_optionsPopupController->NotifyUserAccountClosed();
}

void UIUserAccountPopup::LogoutOnClick() {
  m_ways->SetActive(false);
  m_leaving->SetActive(true);
  m_account->LogOut();
}

void UIUserAccountPopup::ShowOnly(const Ref<Object>& shown) {
  for (auto& window : {loginWindow, logoutWindow, registerWindow, recoveryWindow, registerSuccessWindow, m_recoverySuccess})
    window->SetActive(window == shown);
}
