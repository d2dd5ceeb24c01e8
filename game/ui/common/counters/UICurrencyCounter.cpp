#include "game/ui/common/counters/UICurrencyCounter.h"

#include "game/data/Currencies.h"
#include "game/data/MainMenuManager.h"

std::string UICurrencyCounter::Format(int amount) {
  constexpr size_t lastDigits = 3;
  std::string text = std::to_string(std::abs(int64_t(amount)));
  text.insert(text.size() > lastDigits ? text.size() - lastDigits : 0, 1, ' ');
  return amount < 0 ? "-" + text : text;
}

void UICurrencyCounter::OnCreate() {
  m_userData->OnVirtualCurrencyChangedEvent.Connect(this, [this](auto, auto) { Show(); });
  m_userData->OnUserdDataChangedEvent.Connect(this, [this] { Show(); });
  MainMenuManager::OnAllPlayerDataRetrievedEvent.Connect(this, [this] { Show(); });
  if (MainMenuManager::DataRetrieved) Show();
}

PlayerDataChangedEvent::DataType UICurrencyCounter::RewardType() const { return NamesOf(m_currency).reward; }

void UICurrencyCounter::Hold(int amount) {
  m_onItsWay += amount;
  Show();
}

void UICurrencyCounter::Show() {
  int yetToFly = m_rewards ? m_rewards->Pending(RewardType()) : 0;
  m_text->SetText(Format(m_userData->Balance(m_currency) - m_onItsWay - yetToFly));
}
