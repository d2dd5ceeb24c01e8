#include "game/ui/profile/RateUsPopup/RateUsController.h"

#include "engine/base/Text.h"
#include "game/base/GameConfig.h"
#include "game/base/GameEvents.h"
#include "game/ui/profile/RateUsPopup/RateUsManager.h"

RateUsController::RateUsController() {
  GameEvents().TryShowingRateUsPopup.Connect(this, [this] { OnTryShowingRateUsPopup(); });
}

void RateUsController::OnTryShowingRateUsPopup() {
  bool isOffline = GameConfig::ONLINE_SERVICE_NAME == GameConfig::FAKE_SERVICE_NAME;
  if (!isOffline && GameConfig::SHOW_RATE_POPUP_CONFIG && RateUsManager::Instance().ShouldShowRateUsPopUp()) Ask().Forget();
}

/// Waits until nothing else is open, as after one chest the next one may follow at once, and a search would cover the question.
Task<> RateUsController::Ask() {
  do {
    co_await Until([this] { return !IsSomethingOpen(); });
    co_await Seconds(0.5);
  } while (IsSomethingOpen());
  if (!RateUsManager::Instance().ShouldShowRateUsPopUp()) co_return;
  const std::string& wanted = GameConfig::SHOW_RATE_POPUP_CONFIG->PopUpToShow;
  if (Iequals(wanted, "Custom")) m_popupManager->OpenPopup("RateUsPopup").Forget();
  if (Iequals(wanted, "NativeDialog")) m_popupManager->OpenPopup("RateUsPopup_NativeDialog").Forget();
  RateUsManager::Instance().SetHasShownRateUsPopup();
}
