#include "game/records/shop/Shop.h"

const JsonChoices& ShopSerializerSettings() {
  static const JsonTypes types = JsonTypes()
                                     .Add<Element, Container>("ShopLibrary.ShopUIDescriptions.Container, Common")
                                     .Add<Element, ShopItem>("ShopLibrary.ShopUIDescriptions.Item, Common")
                                     .Add<Element, BigItem>("ShopLibrary.ShopUIDescriptions.BigItem, Common")
                                     .Add<Element, SmallItem>("ShopLibrary.ShopUIDescriptions.SmallItem, Common")
                                     .Add<Element, OfferItem>("ShopLibrary.ShopUIDescriptions.OfferItem, Common")
                                     .Add<Element, Offer>("ShopLibrary.ShopUIDescriptions.Offer, Common")
                                     .Add<Element, RegistrationOffer>("ShopLibrary.ShopUIDescriptions.RegistrationOffer, Common")
                                     .Add<Element>(JsonTypes::anyOther);
  static const JsonChoices choices{.leaveNullsOut = true, .types = &types};
  return choices;
}
