#pragma once
#include "game/ui/trainer/SampleDressing.h"

class SampleCartList : public UIReusableListGeneric<ShoppingCart::Entry> {
  COMPONENT(SampleCartList, UIReusableListGeneric<ShoppingCart::Entry>)
};

/// What was tried on, with a tick at all that shall be bought.
class SampleCart : public Screen {
 public:
  void Buy() { Pay().Forget(); }

 protected:
  Task<> OnOpen() override;

 private:
  void ShowTotal();
  Task<> Pay();
  Ref<SampleCartList> list;
  Ref<Label> sum;
  Ref<Object> busy, caption;
  Ref<Button> buy;
  Ref<ShoppingCart> m_cart;
  Ref<UserData> m_userData;
  COMPONENT(SampleCart, Screen, FIELDS(list, sum, busy, caption, buy) INJECTED(m_cart, m_userData) CALLS(Buy))
};

class SampleCartRow : public ReuseScroller::BaseCell<ShoppingCart::Entry> {
 public:
  void UpdateContent(const ShoppingCart::Entry& entry) override;
  void Confirm(bool on);

 private:
  ShoppingCart::Entry m_entry;
  Ref<Image> picture, icon;
  Ref<Label> name, price;
  Ref<Toggle> tick;
  Ref<ShoppingCart> m_cart;
  COMPONENT(SampleCartRow, ReuseScroller::BaseCell<ShoppingCart::Entry>,
            FIELDS(picture, icon, name, price, tick) INJECTED(m_cart) CALLS(Confirm))
};
