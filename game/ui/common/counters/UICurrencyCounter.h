#pragma once
#include <algorithm>

#include "engine/ui/Label.h"
#include "game/contracts/IRewardEventQueue.h"
#include "game/data/UserData.h"

/// Shows how much of a currency the player has. Rewards that still fly to the counter aren't included. So in the end it always
/// shows the true balance, even if something is spent or won meanwhile.
class UICurrencyCounter : public Component {
 public:
  /// Writes an amount with a blank before the last three digits: "1 234". Smaller amounts have the blank, too.
  static std::string Format(int amount);

  PlayerDataChangedEvent::DataType RewardType() const;
  /// Shows so much less, until Arrive() is called.
  void Hold(int amount);
  void Arrive(int amount) { Hold(-std::min(amount, m_onItsWay)); }

 protected:
  void OnCreate() override;
  void OnEnable() override { Show(); }
  void OnDisable() override { m_onItsWay = 0; }

 private:
  void Show();
  UserData::CurrencyType m_currency = UserData::CurrencyType::GOLD;
  Ref<Label> m_text;
  int m_onItsWay = 0;
  Ref<UserData> m_userData;
  Ref<IRewardEventQueue> m_rewards;  // empty if the menu has no rewards
  COMPONENT(UICurrencyCounter, Component, NAMED(m_currency, "currency") NAMED(m_text, "text") INJECTED(m_userData, m_rewards))
};
