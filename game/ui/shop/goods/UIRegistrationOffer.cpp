#include "game/ui/shop/goods/UIRegistrationOffer.h"

#include "engine/base/Log.h"
#include "engine/device/Prefs.h"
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
  std::optional<bool> granted = co_await Ask();
  ShopServicePurchaseResult result;
  result.Success = granted.value_or(false);
  if (result.Success) {
    LogInfo("[UIRegistrationOffer] - Register reward claimed successfully");
  } else {
    LogError("[UIRegistrationOffer] - {} error claiming register reward", granted ? "CloudScript" : "Network");
    UISystem::ShowToast(GetLocalizedValue("service_failed"));  // it costs nothing
    if (!granted) ClaimLater().Forget();
  }
  co_return result;
}

Task<std::optional<bool>> UIRegistrationOffer::Ask() {
  OnlineAnswer<Json> answer = co_await m_onlineService->ExecuteScript("ClaimRegisterReward", {});
  SimpleBackendResult claimed;
  if (!answer || !ReadJson(answer.result, claimed).Empty() || answer.result["success"].IsNull()) co_return std::nullopt;
  Prefs().Remove(AddressGemsKey(m_userData->PlayerId));
  co_return claimed.success;
}

Task<> UIRegistrationOffer::ClaimLater() {
  for (double seconds : {2, 10, 60}) {
    co_await RealSeconds(seconds);
    if (m_isClaimed) co_return;  // by another tap
    std::optional<bool> granted = co_await Ask();
    if (!granted) continue;
    if (*granted) OnBought();
    co_return Refresh();
  }
}

void UIRegistrationOffer::OnBought() {
  constexpr int gems = 100;
  if (std::exchange(m_isClaimed, true)) return;
  MainMenuManager::Instance().PushRewardDataEvents(PlayerDataChangedEvent::DataType::GEMS, gems, object->transform.position());
  m_userData->OnUpdatePlayerData();
  LetGemsFly();
}

void UIRegistrationOffer::LetGemsFly() {
  if (m_isClaimed && !m_isPopupOpen) m_rewardEventQueue->ProcessPendingPlayerDataEvents();
}
