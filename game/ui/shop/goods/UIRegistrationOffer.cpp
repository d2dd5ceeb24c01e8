#include "game/ui/shop/goods/UIRegistrationOffer.h"

#include "engine/base/Log.h"
#include "game/data/BackendResults.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MainMenuManager.h"
#include "game/ui/framework/layer/Toasts.h"

void UIRegistrationOffer::Initialize(std::shared_ptr<RegistrationOffer>) {
  Refresh();
  MainMenuManager::OnPlayerRegisteredEvent.Connect(this, [this] {
    Ref<IScreen> popup = m_popupManager->CurrentPopup();
    m_isPopupOpen = popup && popup->Name() == "UserAccountPopup";  // unless it was closed before the answer came
    Pay(Claim()).Forget();
  });
  if (!m_registration) return;
  m_registration->OnUserAccountClosedEvent.Connect(this, [this] {
    m_isPopupOpen = false;
    LetGemsFly();
  });
}

void UIRegistrationOffer::ShowPrice() { price->Say("+100 <sprite=\"ui_icons\" index=0>", "gold"); }

Task<ShopServicePurchaseResult> UIRegistrationOffer::Claim() {
  Task<OnlineAnswer<Json>> asking = m_onlineService->ExecuteScript("ClaimRegisterReward", {});
  OnlineAnswer<Json> answer = co_await asking;
  SimpleBackendResult claimed;
  ShopServicePurchaseResult result;
  result.Success = answer && ReadJson(answer.result, claimed).Empty() && claimed.success;
  if (result.Success) {
    LogInfo("[UIRegistrationOffer] - Register reward claimed successfully");
  } else {
    LogError("[UIRegistrationOffer] - {} error claiming register reward", answer ? "CloudScript" : "Network");
    UISystem::ShowToast(GetLocalizedValue("purchase_error"));
  }
  co_return result;
}

void UIRegistrationOffer::OnBought() {
  constexpr int gems = 100;
  m_isClaimed = true;
  MainMenuManager::Instance().PushRewardDataEvents(PlayerDataChangedEvent::DataType::GEMS, gems, object->transform.position());
  m_userData->OnUpdatePlayerData();
  LetGemsFly();
}

void UIRegistrationOffer::LetGemsFly() {
  if (m_isClaimed && !m_isPopupOpen) m_rewardEventQueue->ProcessPendingPlayerDataEvents();
}
