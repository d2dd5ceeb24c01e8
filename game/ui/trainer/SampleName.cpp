#include "game/ui/trainer/SampleName.h"

void SampleName::Edit() {
  m_asked.Begin();
  for (const Ref<Object>& sign : {correct, error, busy, tooShort, taken}) sign->SetActive(false);
  next->SetInteractable(false);
}

Task<> SampleName::Ask(std::string name) {
  Edit();
  Latest::Ticket mine = m_asked.Begin();
  bool isShort = name.size() < 2, isTaken = name == "Robin";
  if (!isShort) {
    busy->SetActive(true);
    Wait answer = Seconds(0.8);
    co_await answer;
    if (!mine) co_return;
    busy->SetActive(false);
  }
  correct->SetActive(!isShort && !isTaken);
  error->SetActive(isShort || isTaken);
  tooShort->SetActive(isShort);
  taken->SetActive(isTaken);
  next->SetInteractable(!isShort && !isTaken);
}
