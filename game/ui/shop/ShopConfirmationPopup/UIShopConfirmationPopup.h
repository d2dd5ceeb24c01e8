#pragma once
#include "engine/ui/controls/Button.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/shop/goods/UIItem.h"

/// Asks before gold or gems are spent: what comes, what it costs, and what will be left.
class UIShopConfirmationPopup : public Screen {
 public:
  void OnBuyButtonClick() { Buy().Forget(); }
  /// To the stalls where gold and gems are sold.
  void GetMore();

 protected:
  void OnAwake() override;
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  Task<> Buy();
  void ShowSum();
  /// Nobody leaves before the answer.
  void SetBusy(bool busy);
  int Balance() const { return m_model->currency == "GC" ? m_userData->Gold() : m_userData->Gems(); }
  Ref<Label> titleLabel, haveLabel, costLabel, leftLabel, missingLabel;
  std::vector<Ref<Image>> currencyIcons;
  Ref<UIPriceTag> price;
  Ref<Button> buyButton;
  Ref<Object> loadingEffect, itemsContainer, getMore, closeButton;
  Template itemTemplate, bigItemTemplate;
  Ref<UserData> m_userData;
  Ref<ShopConfirmationModel> m_model;
  Ref<MonsterMallScreenController> m_mall;
  Ref<Injector> m_sceneInjector;
  COMPONENT(UIShopConfirmationPopup, Screen,
            FIELDS(titleLabel, haveLabel, costLabel, leftLabel, missingLabel, currencyIcons, price, buyButton, loadingEffect,
                   itemsContainer, getMore, closeButton, itemTemplate, bigItemTemplate)
                INJECTED(m_userData, m_model, m_mall, m_sceneInjector) CALLS(OnBuyButtonClick, GetMore))
};
