#include "game/ui/monsters/MonsterNicknameSelectionPopup/UIMonsterNicknameSelectionPopup.h"

#include "engine/base/Text.h"
#include "game/base/StringValidator.h"
#include "game/data/LocalizationManager.h"

namespace {
constexpr int kMinCharactersLength = 2;

std::string CleanNickname(const std::string& typed) {
  std::string name = StringValidator::RemoveEmojisAndInvalidCharacters(typed);
  while (name.find("  ") != name.npos) name = Replace(name, "  ", " ");
  return name.starts_with(' ') ? name.substr(1) : name;
}
}  // namespace

Task<> UIMonsterNicknameSelectionPopup::OnOpen() {
  titleText->SetText(GetLocalizedValueFormat("ChooseNicknameForMonster", m_model->Name));
  inputField->Set(m_model->Nickname);
  OnNicknameChanged(m_model->Nickname);
  if (m_model->Nickname.empty())  // there is no error before the player has typed anything
    for (const Ref<Object>& each : {tooShortMessage, errorIcon}) each->SetActive(false);
  return DoneTask();
}

void UIMonsterNicknameSelectionPopup::OnNicknameChanged(std::string text) {
  std::string clean = CleanNickname(text);
  if (clean != text) return inputField->Set(clean);  // this calls the function again with the new text
  bool isLongEnough = Utf16Length(std::string(Trim(clean))) >= kMinCharactersLength;
  tooShortMessage->SetActive(!isLongEnough);
  errorIcon->SetActive(!isLongEnough);
  correctIcon->SetActive(isLongEnough);
  nextButton->SetInteractable(isLongEnough);
}

void UIMonsterNicknameSelectionPopup::OnOkbuttonClicked() {
  if (m_model->Callback) m_model->Callback(std::string(Trim(inputField->text())));
  TriggerClose();
}
