#pragma once
#include "game/contracts/ScreenModels.h"
#include "game/ui/framework/layer/GenericDialog.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/screens/ScreenContracts.h"
#include "game/ui/shop/ShopModels.h"

/// Opens the mall, and makes its purchases. These never throw: if one fails, the player has already been told.
class MonsterMallScreenController : public Owner {
 public:
  using Result = Task<ShopServicePurchaseResult>;
  using CustomData = IMonsterMallService::CustomData;

  /// From now on tells the player when something arrives that was paid for earlier.
  void Listen();
  void OpenMonsterMallScreen(std::string sectionName = {});
  void OpenResourcesSection() { OpenMonsterMallScreen("Resources"); }

  Result BuyItemAsync(CustomData customData, Ref<Object> instigator);
  Result BuyGemsFixedBundleAsync(std::string itemId, Ref<Object> instigator);
  /// `price` is in hundredths, as in cents.
  Result BuyRealMoneyItemAsync(CustomData id, int price, Ref<Object> instigator);

  /// Is sent when `SectionToShowOnOpen` has changed. The mall may already be open.
  Signal<> SectionWantedEvent;
  /// The player has seen the new goods.
  Signal<> OnOffersAndItemsViewedStateChangedEvent;

 private:
  Result Told(Result purchase);
  Ref<IScreenManager> m_screenManager;
  Ref<IMonsterMallService> m_mall;
  Ref<UIShopScreenModel> m_model;
  Ref<ToastController> m_toasts;
  Ref<GenericDialogController> m_dialogs;
  DESCRIBE(MonsterMallScreenController, Nothing, INJECTED(m_screenManager, m_mall, m_model, m_toasts, m_dialogs))
};
