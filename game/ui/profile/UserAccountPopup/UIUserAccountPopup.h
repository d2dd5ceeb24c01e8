#pragma once
#include "engine/ui/Label.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/profile/OptionsPopup/OptionsPopupController.h"
#include "game/ui/profile/UserAccountPopup/Account.h"

/// Shows the forms for the player's account, one at a time.
class UIUserAccountPopup : public Screen {
 public:
  /// Can't be undone: the game starts again, whatever the backend answers.
  void LogoutOnClick();
  void OpenLoginWindow() { ShowOnly(m_userData->isAnonymousLogin ? loginWindow : logoutWindow); }
  void OpenRegisterWindow() { ShowOnly(registerWindow); }

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  void ShowOnly(const Ref<Object>& shown);
  bool m_isOpen = false;
  Ref<Object> loginWindow, logoutWindow, registerWindow, recoveryWindow, registerSuccessWindow, m_recoverySuccess;
  Ref<Object> m_ways, m_leaving;
  Ref<Label> userAccountText;
  Ref<UserData> m_userData;
  Ref<UserAccountPopupData> m_userAccountPopupData;
  Ref<IAccount> m_account;
  Ref<OptionsPopupController> m_optionsPopupController;
  COMPONENT(UIUserAccountPopup, Screen,
            FIELDS(loginWindow, logoutWindow, registerWindow, recoveryWindow, registerSuccessWindow, m_recoverySuccess, m_ways,
                   m_leaving, userAccountText) INJECTED(m_userData, m_userAccountPopupData, m_account, m_optionsPopupController)
                CALLS(LogoutOnClick, OpenLoginWindow))
};
