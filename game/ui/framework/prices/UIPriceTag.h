#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/data/UserData.h"

/// Shows a price. Its template is shared/PriceTag. A former price is crossed out, and the tag is dark if the player can't pay.
/// Whoever sells something calls CanPay() first.
class UIPriceTag : public Component {
 public:
  /// `currency` is a code of Currencies.h. A price of 0 means that it is free.
  void Show(std::string_view currency, int price, int before = 0);
  /// Shows a text instead, like a price in real money, or why there is none.
  void Say(std::string text, std::string_view colour = "green");
  /// Gives how much the player needs to get for this price.
  int Missing() const { return std::max(0, m_price - m_userData->Balance(m_currency)); }
  /// Call this after a tap. If the player hasn't enough, a popup says what is missing, and where to get more.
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
