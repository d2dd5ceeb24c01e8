#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/data/UserData.h"

/// What something costs, on a shared/PriceTag: the former price crossed out, grey while the player has too little.
class UIPriceTag : public Component {
 public:
  /// `currency` by the catalog's codes: "GC" is gold, "GS" gems, "RS" rainbow stones. 0 is free.
  void Show(std::string_view currency, int price, int before = 0);
  /// A price in real money, or why there is none.
  void Say(std::string text, std::string_view colour = "green");
  /// How much the player lacks for it.
  int Missing() const;
  /// After a tap. Who has too little is told what is missing.
  bool CanPay() const;

 protected:
  void OnCreate() override;

 private:
  void Judge();
  void SetPlate(std::string_view colour);
  Ref<Label> price, before;
  Ref<Image> icon;
  std::string m_currency;
  int m_price = 0;
  Ref<UserData> m_userData;
  COMPONENT(UIPriceTag, Component, FIELDS(price, before, icon) INJECTED(m_userData))
};
