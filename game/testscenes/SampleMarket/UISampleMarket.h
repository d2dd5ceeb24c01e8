#pragma once
#include "engine/ui/Label.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/lists/ReuseScroller.h"
#include "game/ui/framework/screens/Screen.h"

struct SampleGoods {
  std::string name;
  int price = 0;
};

/// Sells the sample goods.
class ISampleSeller {
 public:
  virtual ~ISampleSeller() = default;
  virtual std::vector<SampleGoods> Goods() = 0;
  /// Throws if there are none left.
  virtual Task<> Buy(std::string name) = 0;
};

class SampleGoodsList : public UIReusableListGeneric<SampleGoods> {
  COMPONENT(SampleGoodsList, UIReusableListGeneric<SampleGoods>)
};

class UISampleMarket : public Screen {
 public:
  /// Shows only goods whose name contains the text.
  void Filter(std::string text);
  void Buy(std::string name) { BuyBehindCover(std::move(name)).Forget(); }

 protected:
  Task<> OnOpen() override;

 private:
  Task<> BuyBehindCover(std::string name);
  Ref<SampleGoodsList> goods;
  Ref<Object> nothing;
  Ref<ISampleSeller> m_seller;
  Ref<ToastController> m_toasts;
  COMPONENT(UISampleMarket, Screen, FIELDS(goods, nothing) INJECTED(m_seller, m_toasts) CALLS(Filter))
};

class SampleGoodsCell : public ReuseScroller::BaseCell<SampleGoods> {
 public:
  void UpdateContent(const SampleGoods& item) override;
  void Buy() { object->Above<UISampleMarket>()->Buy(m_name); }

 private:
  std::string m_name;
  Ref<Label> name, price;
  COMPONENT(SampleGoodsCell, ReuseScroller::BaseCell<SampleGoods>, FIELDS(name, price) CALLS(Buy))
};
