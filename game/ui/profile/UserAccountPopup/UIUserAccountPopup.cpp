#include "game/ui/profile/UserAccountPopup/UIUserAccountPopup.h"

Task<> UIUserAccountPopup::OnOpen() {
  bool wantsToRegister = m_userAccountPopupData->section == UserAccountPopupData::Section::REGISTER;
  Object* first = !m_userData->isAnonymousLogin ? logoutWindow.Get() : wantsToRegister ? registerWindow.Get() : loginWindow.Get();
  for (auto& window : {loginWindow, logoutWindow, registerWindow, recoveryWindow, registerSuccessWindow, m_recoverySuccess})
    window->SetActive(window.Get() == first);
  userAccountText->SetPlain(m_userData->EmailAddr());
  return DoneTask();
}
