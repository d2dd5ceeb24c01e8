#include "game/ui/common/counters/UICurrencyCounter.h"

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

PlayerDataChangedEvent::DataType UICurrencyCounter::RewardType() const {
  using enum PlayerDataChangedEvent::DataType;
  switch (m_currency) {
    case Currency::GEMS: return GEMS;
    case Currency::RAINBOW_STONES: return RAINBOW_STONES;
    default: return GOLD;
  }
}

int UICurrencyCounter::Balance() const {
  switch (m_currency) {
    case Currency::GOLD: return m_userData->Gold();
    case Currency::GEMS: return m_userData->Gems();
    case Currency::RAINBOW_STONES: return m_userData->RainbowStones();
  }
  return 0;
}

void UICurrencyCounter::Hold(int amount) {
  m_onItsWay += amount;
  Show();
}

void UICurrencyCounter::Show() {
  int yetToFly = m_rewards ? m_rewards->Pending(RewardType()) : 0;
  m_text->SetText(Format(Balance() - m_onItsWay - yetToFly));
}
