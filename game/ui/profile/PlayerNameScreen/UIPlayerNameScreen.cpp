#include "game/ui/profile/PlayerNameScreen/UIPlayerNameScreen.h"

#include "engine/base/Text.h"
#include "game/data/LocalizationManager.h"

Task<> UIPlayerNameScreen::OnOpen() {
  m_inputField->Show(m_userData->DisplayName());
  m_selectedName.clear();
  SetBusy(false);
  ShowAnswer(nullptr, "");
  return DoneTask();
}

/// Answers that arrive after the screen has closed are ignored.
void UIPlayerNameScreen::OnClose() {
  m_asked.Begin();
  m_visits.Begin();
}

void UIPlayerNameScreen::SetBusy(bool isBusy) {
  m_nextButton->object->SetActive(!isBusy);
  m_nextButtonLoadingEffect->SetActive(isBusy);
}

/// Shows one of the three icons in the field, and a text below it. The player can only choose a name that may be free.
void UIPlayerNameScreen::ShowAnswer(const Object* icon, const char* key) {
  for (auto& each : {m_correctIcon, m_errorIcon, m_loadingEffect}) each->SetActive(each.Get() == icon);
  m_errorMessage->SetText(*key ? GetLocalizedValue(key) : "");
  m_nextButton->SetInteractable(!m_selectedName.empty());
}

void UIPlayerNameScreen::OnNameEntered(std::string name) {
  constexpr size_t shortest = 3, longest = 25;  // as the social server wants it
  Latest::Ticket newest = m_asked.Begin();
  m_selectedName.clear();
  name = Trim(name);  // otherwise two players' names could look the same
  if (name.empty() || name == m_userData->DisplayName()) return ShowAnswer(nullptr, "");
  size_t length = ToUtf16(name).size();
  if (length < shortest) return ShowAnswer(m_errorIcon.Get(), "rename_short");
  if (length > longest) return ShowAnswer(m_errorIcon.Get(), "name_long");
  Check(newest, std::move(name)).Forget();
}

Task<> UIPlayerNameScreen::Check(Latest::Ticket newest, std::string name) {
  ShowAnswer(m_loadingEffect.Get(), "");
  std::optional<bool> isFree = co_await m_names->IsFree(name);
  if (!newest) co_return;
  if (isFree != false) m_selectedName = name;  // when nobody answers, the button tries again
  if (!isFree) co_return ShowAnswer(m_errorIcon.Get(), "service_failed");
  *isFree ? ShowAnswer(m_correctIcon.Get(), "") : ShowAnswer(m_errorIcon.Get(), "name_taken");
}

Task<> UIPlayerNameScreen::RequestNameChange() {
  if (m_selectedName.empty()) co_return;
  Latest::Ticket visit = m_visits.Begin();
  SetBusy(true);
  std::optional<DisplayNameErrorCodes> answer = co_await m_names->ChangeName(m_selectedName);
  bool isTaken = answer == DisplayNameErrorCodes::Ok;
  if (isTaken) PlayerNameSetUp();
  if (!visit) co_return;
  SetBusy(false);
  if (answer && !isTaken) m_selectedName.clear();
  if (!isTaken) co_return ShowAnswer(m_errorIcon.Get(), answer ? "name_refused" : "service_failed");
  TriggerClose();
}
