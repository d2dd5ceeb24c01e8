#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "game/contracts/ScreenModels.h"
#include "game/ui/framework/screens/Screen.h"

/// Asks for a monster's nickname. It has 2 to 12 letters and digits, and single blanks between them.
class UIMonsterNicknameSelectionPopup : public Screen {
 public:
  void OnNicknameChanged(std::string text);
  void OnOkbuttonClicked();

 protected:
  Task<> OnOpen() override;

 private:
  Ref<Label> titleText;
  Ref<InputField> inputField;
  Ref<Object> tooShortMessage, correctIcon, errorIcon;
  Ref<Button> nextButton;
  Ref<UIMonsterNicknameSelectionPopupModel> m_model;
  COMPONENT(UIMonsterNicknameSelectionPopup, Screen,
            FIELDS(titleText, inputField, tooShortMessage, correctIcon, errorIcon, nextButton) INJECTED(m_model)
                CALLS(OnNicknameChanged, OnOkbuttonClicked))
};
