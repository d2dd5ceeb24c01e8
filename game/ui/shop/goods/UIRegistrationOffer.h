#pragma once
#include "game/data/LocalizationManager.h"
#include "game/ui/shop/goods/UIElement.h"

/// Gems for a player who makes an account, so that nothing is lost with the phone.
class UIRegistrationOffer : public UIElement {
 public:
  void Initialize(std::shared_ptr<RegistrationOffer>) { price->Say("+100 <sprite=\"ui_icons\" index=0>", "gold"); }

 protected:
  State Judge() const override { return m_isClaimed ? State::Claimed : State::ForSale; }
  void Buy() override { UISystem::ShowToast(GetLocalizedValue("mall_register")); }  // until there is an account popup to open
  void OnBought() override { m_isClaimed = true; }

 private:
  bool m_isClaimed = false;
  COMPONENT(UIRegistrationOffer, UIElement)
};
