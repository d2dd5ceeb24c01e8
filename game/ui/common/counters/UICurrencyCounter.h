#pragma once
#include <algorithm>

#include "engine/ui/Label.h"
#include "game/contracts/IRewardEventQueue.h"
#include "game/data/UserData.h"

/// How much of one currency the player has. What is still on its way to the counter isn't counted yet, so that it always ends at
/// the true balance, whatever arrives or is spent at the same time.
class UICurrencyCounter : public Component {
 public:
  /// "1 234": one blank before the last three digits, for smaller amounts too.
  static std::string Format(int amount);

  PlayerDataChangedEvent::DataType RewardType() const;
  /// So much less shows until it is told to have arrived.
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
  Ref<IRewardEventQueue> m_rewards;  // may be none
  COMPONENT(UICurrencyCounter, Component, NAMED(m_currency, "currency") NAMED(m_text, "text") INJECTED(m_userData, m_rewards))
};
