#pragma once
#include "engine/ui/Label.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/profile/UserAccountPopup/Account.h"
#include "game/ui/profile/UserAccountPopup/AccountModel.h"

/// Asks one thing at a time about the player's account.
class UIUserAccountPopup : public Screen {
 public:
  void LogoutOnClick() { m_account->LogOut(); }

 protected:
  Task<> OnOpen() override;

 private:
  Ref<Object> loginWindow, logoutWindow, registerWindow, recoveryWindow, registerSuccessWindow, m_recoverySuccess;
  Ref<Label> userAccountText;
  Ref<UserData> m_userData;
  Ref<UserAccountPopupData> m_userAccountPopupData;
  Ref<IAccount> m_account;
  COMPONENT(UIUserAccountPopup, Screen,
            FIELDS(loginWindow, logoutWindow, registerWindow, recoveryWindow, registerSuccessWindow, m_recoverySuccess,
                   userAccountText) INJECTED(m_userData, m_userAccountPopupData, m_account) CALLS(LogoutOnClick))
};
