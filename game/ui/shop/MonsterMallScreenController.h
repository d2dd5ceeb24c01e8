#pragma once
#include "game/contracts/ScreenModels.h"
#include "game/ui/framework/layer/GenericDialog.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/screens/ScreenContracts.h"
#include "game/ui/shop/ShopModels.h"

/// The way into the mall, and the only one to its purchases. None of them fails: the player has been told already.
class MonsterMallScreenController : public Owner {
 public:
  using Result = Task<ShopServicePurchaseResult>;
  using CustomData = IMonsterMallService::CustomData;

  /// Announces what was paid for and comes later, wherever the player is then.
  void Listen();
  void OpenMonsterMallScreen(std::string sectionName = {});
  void OpenResourcesSection() { OpenMonsterMallScreen("Resources"); }

  Result BuyItemAsync(CustomData customData, Ref<Object> instigator);
  Result BuyGemsFixedBundleAsync(std::string itemId, Ref<Object> instigator);
  /// `price` in hundredths.
  Result BuyRealMoneyItemAsync(CustomData id, int price, Ref<Object> instigator);

  /// The player wants to see `SectionToShowOnOpen`, perhaps while the mall is open.
  Signal<> SectionWantedEvent;
  /// The player has seen what is new.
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
