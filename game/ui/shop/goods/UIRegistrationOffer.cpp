#include "game/ui/shop/goods/UIRegistrationOffer.h"

#include "game/data/LocalizationManager.h"
#include "game/data/MainMenuManager.h"
#include "game/ui/framework/layer/Toasts.h"

void UIRegistrationOffer::Initialize(std::shared_ptr<RegistrationOffer>) {
  Refresh();
  MainMenuManager::OnPlayerRegisteredEvent.Connect(this, [this] {
    Ref<IScreen> popup = m_popupManager->CurrentPopup();
    m_isPopupOpen = popup && popup->Name() == "UserAccountPopup";  // the popup may have closed before the answer came
    Pay(Claim()).Forget();
  });
  if (!m_registration) return;
  m_registration->OnUserAccountClosedEvent.Connect(this, [this] {
    m_isPopupOpen = false;
    LetGemsFly();
  });
}

void UIRegistrationOffer::Refresh() {
  words->SetText(GetLocalizedValue(m_userData->isAnonymousLogin ? "mall_register" : "mall_registered"));
  UIElement::Refresh();
}

void UIRegistrationOffer::ShowPrice() { price->Say("+100 <sprite=\"ui_icons\" index=0>", "gold"); }

Task<ShopServicePurchaseResult> UIRegistrationOffer::Claim() {
  ShopServicePurchaseResult result;
  result.Success = co_await m_gifts->TakeAddressGems(object->transform.position());
  if (!result.Success) UISystem::ShowToast(GetLocalizedValue("service_failed"));  // nothing was paid, so this message is enough
  co_return result;
}

void UIRegistrationOffer::OnBought() {
  m_isClaimed = true;
  LetGemsFly();
}

void UIRegistrationOffer::LetGemsFly() {
  if (m_isClaimed && !m_isPopupOpen) m_rewardEventQueue->ProcessPendingPlayerDataEvents();
}
