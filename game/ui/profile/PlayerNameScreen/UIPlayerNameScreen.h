#pragma once
#include "engine/base/Turns.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "game/contracts/IPlayerNames.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"

/// Lets players change their name. While they type, it says whether the name is free.
class UIPlayerNameScreen : public Screen {
 public:
  Signal<> PlayerNameSetUp;
  void OnNameEntered(std::string name);
  void OnOkbuttonClicked() { RequestNameChange().Forget(); }

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  Task<> Check(Latest::Ticket newest, std::string name);
  Task<> RequestNameChange();
  void SetBusy(bool isBusy);
  void ShowAnswer(const Object* icon, const char* key);

  std::string m_selectedName;
  Latest m_asked, m_visits;
  Ref<InputField> m_inputField;
  Ref<Object> m_correctIcon, m_errorIcon, m_loadingEffect, m_nextButtonLoadingEffect;
  Ref<Button> m_nextButton;
  Ref<Label> m_errorMessage;
  Ref<UserData> m_userData;
  Ref<IPlayerNames> m_names;
  COMPONENT(UIPlayerNameScreen, Screen,
            FIELDS(m_inputField, m_correctIcon, m_errorIcon, m_loadingEffect, m_nextButtonLoadingEffect, m_nextButton,
                   m_errorMessage) INJECTED(m_userData, m_names) CALLS(OnNameEntered, OnOkbuttonClicked))
};
