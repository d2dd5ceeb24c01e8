#pragma once
#include "game/contracts/IGiftService.h"
#include "game/contracts/IRegistration.h"
#include "game/contracts/IRewardEventQueue.h"
#include "game/ui/framework/screens/ScreenContracts.h"
#include "game/ui/shop/goods/UIElement.h"

/// Gems for a player who gives an e-mail address, so that nothing is lost with the phone.
class UIRegistrationOffer : public UIElement {
 public:
  void Initialize(std::shared_ptr<RegistrationOffer>);

 protected:
  State Judge() const override { return m_isClaimed ? State::Claimed : State::ForSale; }
  void Refresh() override;
  void ShowPrice() override;
  /// If the player has already registered, but hasn't got the gems, this only fetches them.
  void Buy() override { m_userData->isAnonymousLogin ? m_registration->GoToRegisterPopup() : Pay(Claim()).Forget(); }
  void OnBought() override;

 private:
  Task<ShopServicePurchaseResult> Claim();
  void LetGemsFly();

  Ref<Label> words;
  bool m_isClaimed = false;
  bool m_isPopupOpen = false;  // the gems fly after the popup has closed
  Ref<IRegistration> m_registration;
  Ref<IGiftService> m_gifts;
  Ref<IRewardEventQueue> m_rewardEventQueue;
  Ref<IPopupManager> m_popupManager;
  COMPONENT(UIRegistrationOffer, UIElement, FIELDS(words) INJECTED(m_registration, m_gifts, m_rewardEventQueue, m_popupManager))
};
