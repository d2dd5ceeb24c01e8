#pragma once
#include "game/base/Injector.h"
#include "game/contracts/IRegistration.h"
#include "game/ui/framework/screens/ScreenContracts.h"
#include "game/ui/profile/UserAccountPopup/AccountModel.h"

/// Opens the popup for the player's account, with the login or the registration.
class OptionsPopupController : public Owner, public IRegistration {
 public:
  using Interfaces = Implements<IRegistration>;
  void GoToAccountPopup() { Open(UserAccountPopupData::Section::LOGIN); }
  void GoToRegisterPopup() override { Open(UserAccountPopupData::Section::REGISTER); }
  void NotifyUserAccountClosed() { OnUserAccountClosedEvent(); }

 private:
  void Open(UserAccountPopupData::Section section) {
    m_userAccountPopupData->section = section;
    m_popupManager->OpenPopup("UserAccountPopup").Forget();
  }
  Ref<IPopupManager> m_popupManager;
  Ref<UserAccountPopupData> m_userAccountPopupData;
  DESCRIBE(OptionsPopupController, Nothing, INJECTED(m_popupManager, m_userAccountPopupData))
};
