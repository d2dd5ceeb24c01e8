#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/InputField.h"
#include "game/base/AudioManager.h"
#include "game/ui/framework/layer/GenericDialog.h"
#include "game/ui/profile/UserAccountPopup/Account.h"

/// Base of the forms in the account's popup. Each has a question and a button. After sending, the password is deleted, and the
/// address stays.
class AccountForm : public Component {
 public:
  virtual void SumbitOnClick() { m_submission = Submit(); }

 protected:
  void OnEnable() override;
  virtual Task<OnlineOutcome> Send(std::string email, std::string password) = 0;
  virtual const char* TextFor(OnlineServiceErrorCode error) const = 0;
  virtual void OnSuccess() {}
  /// Replaces this form with another one.
  void GoTo(const Ref<Object>& form);
  Ref<IAccount> m_account;
  Ref<AudioManager> m_audio;
  Ref<InputField> emailInput;
  Ref<InputField> pwdInput;  // may be empty

 private:
  Task<> Submit();
  void SetBusy(bool isBusy);
  Task<> m_submission;

  Ref<Label> errorMessage;
  Ref<Object> submitButton, loadingIcon;
  COMPONENT(AccountForm, Component,
            FIELDS(emailInput, pwdInput, errorMessage, submitButton, loadingIcon) INJECTED(m_account, m_audio)
                CALLS(SumbitOnClick))
};

class UILoginPopup : public AccountForm {
 public:
  /// If nobody could return to the present account, this first asks whether the player wants to leave it.
  void SumbitOnClick() override;
  void RegisterOnClick() { GoTo(registerWindow); }
  void RecoveryOnClick() { GoTo(recoveryWindow); }

 protected:
  Task<OnlineOutcome> Send(std::string email, std::string password) override { return m_account->LogIn(email, password); }
  const char* TextFor(OnlineServiceErrorCode error) const override;

 private:
  Ref<Object> registerWindow, recoveryWindow;
  Ref<UserData> m_userData;
  Ref<GenericDialogController> m_dialogs;
  COMPONENT(UILoginPopup, AccountForm,
            FIELDS(registerWindow, recoveryWindow) INJECTED(m_userData, m_dialogs) CALLS(RegisterOnClick, RecoveryOnClick))
};

class UIRegisterPopup : public AccountForm {
 protected:
  Task<OnlineOutcome> Send(std::string email, std::string password) override;
  const char* TextFor(OnlineServiceErrorCode error) const override;
  void OnSuccess() override { GoTo(successScreen); }

 private:
  Ref<Object> successScreen;
  COMPONENT(UIRegisterPopup, AccountForm, FIELDS(successScreen))
};

class UIAccountRecovery : public AccountForm {
 protected:
  Task<OnlineOutcome> Send(std::string email, std::string) override;
  const char* TextFor(OnlineServiceErrorCode error) const override;
  void OnSuccess() override { GoTo(successMsg); }
  void OnDisable() override { emailInput->Show(""); }

 private:
  Ref<Object> successMsg;
  COMPONENT(UIAccountRecovery, AccountForm, FIELDS(successMsg))
};
