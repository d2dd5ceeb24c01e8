#pragma once
#include "game/ui/trainer/shop/TrainerShopScreen.h"

class ShoppingCartScrollPanel : public UIReusableListGeneric<ShoppingCart::Entry> {
  COMPONENT(ShoppingCartScrollPanel, UIReusableListGeneric<ShoppingCart::Entry>)
};

/// Lists what the player has tried on. Only what is ticked will be bought.
class ShoppingCartView : public Screen {
 public:
  void OnConfirmButtonClick() { Buy().Forget(); }

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  void Show();
  Task<> Buy();
  Ref<ShoppingCartScrollPanel> productListPanel;
  Ref<UIPriceTag> gold, gems;
  Ref<Button> buyButton;
  Ref<Object> buyButtonLoadingEffect, buyButtonLabel;
  Ref<ShoppingCart> m_shoppingCart;
  Ref<TrainerShop> m_shop;
  Ref<IUserInteractionBlocking> m_blocking;
  COMPONENT(ShoppingCartView, Screen,
            FIELDS(productListPanel, gold, gems, buyButton, buyButtonLoadingEffect, buyButtonLabel)
                INJECTED(m_shoppingCart, m_shop, m_blocking) CALLS(OnConfirmButtonClick))
};

class ShoppingCartProductView : public ReuseScroller::BaseCell<ShoppingCart::Entry> {
 public:
  void UpdateContent(const ShoppingCart::Entry& entry) override;
  void Confirm(bool on);

 private:
  ShoppingCart::Entry m_entry;
  Ref<Image> thumbnail;
  Ref<Label> itemNameText;
  Ref<UIPriceTag> price;
  Ref<Toggle> toggle;
  Ref<ShoppingCart> m_shoppingCart;
  COMPONENT(ShoppingCartProductView, ReuseScroller::BaseCell<ShoppingCart::Entry>,
            FIELDS(thumbnail, itemNameText, price, toggle) INJECTED(m_shoppingCart) CALLS(Confirm))
};
