#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/data/UserData.h"

/// What something costs, on a shared/PriceTag: the former price crossed out, the plate dark while the player has too little.
/// Whoever is tapped asks CanPay() first.
class UIPriceTag : public Component {
 public:
  /// `currency` by its code, see Currencies.h. 0 is free.
  void Show(std::string_view currency, int price, int before = 0);
  /// A price in real money, or why there is none.
  void Say(std::string text, std::string_view colour = "green");
  /// How much the player lacks for it.
  int Missing() const { return std::max(0, m_price - m_userData->Balance(m_currency)); }
  /// After a tap. Who has too little is told what is missing, and led to where there is more.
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
  Ref<IGameUIFacade> m_facade;
  COMPONENT(UIPriceTag, Component, FIELDS(price, before, icon) INJECTED(m_userData, m_facade))
};
