#include "game/ui/profile/UserAccountPopup/AccountForm.h"

#include "engine/base/Text.h"
#include "game/base/AudioManager.h"
#include "game/data/LocalizationManager.h"

void AccountForm::OnEnable() {
  SetBusy(!m_submission.Done());
  errorMessage->SetText("");
  if (pwdInput) pwdInput->Show("");
}

void AccountForm::GoTo(const Ref<Object>& form) {
  object->SetActive(false);
  form->SetActive(true);
}

void AccountForm::SetBusy(bool isBusy) {
  submitButton->SetActive(!isBusy);
  loadingIcon->SetActive(isBusy);
}

Task<> AccountForm::Submit() {
  SetBusy(true);
  errorMessage->SetText("");
  emailInput->Show(std::string(Trim(emailInput->text())));  // phones add a space after a word that they have suggested
  Task<OnlineOutcome> sending = Send(emailInput->text(), pwdInput ? pwdInput->text() : "");
  if (pwdInput) pwdInput->Show("");
  OnlineOutcome outcome = co_await sending;
  SetBusy(false);
  if (!object->IsActive()) co_return;  // the popup has closed, or shows another form
  if (outcome) co_return OnSuccess();
  errorMessage->SetText(GetLocalizedValue(TextFor(outcome.error)));
  m_audio->PlayOneShot("SkillUnavailable");
}

void UILoginPopup::SumbitOnClick() {
  bool isLost = m_userData->isAnonymousLogin && !m_userData->IsInTheTutorial();
  bool isFilled = !emailInput->text().empty() && !pwdInput->text().empty();
  if (!isLost || !isFilled) return AccountForm::SumbitOnClick();
  Ref<UILoginPopup> self = this;
  auto answered = [self](bool accepted, Ref<IScreen> dialog) {
    dialog->Close().Forget();
    if (accepted && self) self->AccountForm::SumbitOnClick();
  };
  m_dialogs->ShowDialog(GetLocalizedValue("account_leave_title"), GetLocalizedValue("account_leave"), answered);
}

const char* UILoginPopup::TextFor(OnlineServiceErrorCode error) const {
  using enum OnlineServiceErrorCode;
  if (error == InvalidParams || error == InvalidEmailOrPassword) return "InvalidEmailOrPassword";
  return error == AccountNotFound ? "AccountNotFound" : "GenericLoginError";
}

Task<OnlineOutcome> UIRegisterPopup::Send(std::string email, std::string password) {
  if (email.empty() || password.empty()) return DoneTask(OnlineOutcome{OnlineServiceErrorCode::InvalidEmailAddress});
  return m_account->Register(email, password);
}

const char* UIRegisterPopup::TextFor(OnlineServiceErrorCode error) const {
  using enum OnlineServiceErrorCode;
  if (error == InvalidEmailAddress) return "InvalidEmailAddress";
  if (error == InvalidPassword) return "InvalidPassword";
  bool isTaken = error == EmailAddressNotAvailable || error == UsernameNotAvailable;  // the user name is made from the address
  return isTaken ? "EmailAddressNotAvailable" : "GenericRegisterError";
}

Task<OnlineOutcome> UIAccountRecovery::Send(std::string email, std::string) {
  if (email.empty()) return DoneTask(OnlineOutcome{OnlineServiceErrorCode::InvalidEmailAddress});
  return m_account->SendRecoveryMail(email);
}

const char* UIAccountRecovery::TextFor(OnlineServiceErrorCode error) const {
  using enum OnlineServiceErrorCode;
  bool isUnknown = error == NoContactEmailAddressFound || error == InvalidEmailAddress;
  return isUnknown ? "NoContactEmailAddressFound" : "GenericAccountRecoveryError";
}
