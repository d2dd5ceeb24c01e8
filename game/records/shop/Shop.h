#pragma once
// The shop of the monster mall: a tree that comes from the social server. Members are named as in its JSON.
#include <map>
#include <memory>

#include "engine/base/Dates.h"
#include "engine/base/Json.h"

struct Element {
  std::string Name;  // for a tab it is the key of the label's text
  std::vector<std::shared_ptr<Element>> Children;
  virtual ~Element() = default;
  DESCRIBE(Element, Nothing, FIELDS(Name, Children))
};

struct Shop {
  bool newOfferAdded = false;
  bool newItemAdded = false;
  bool newDailyRotation = false;
  std::vector<std::shared_ptr<Element>> Children;  // the tabs
  DESCRIBE(Shop, Nothing, FIELDS(newOfferAdded, newItemAdded, newDailyRotation, Children))
};

/// Shows its children in a grid. At EndDate the shop replaces them.
struct Container : Element {
  DateTime EndDate;
  int Rows = 0;
  DESCRIBE(Container, Element, FIELDS(EndDate, Rows))
};

struct ShopItem : Element {
  std::string UID;                                // identifies the entry in the shop
  std::string ItemId;                             // the item's id in the catalog
  std::string ImageAsset;                         // the address of a picture
  std::string ItemType;                           // the kind of goods, such as "EXP"
  std::map<std::string, std::string> CustomData;  // goes back to the server when the player buys the item
  DateTime EndDate;
  std::string Subtitle;
  std::string Currency;
  float Price = 0;
  float StandardPrice = 0;  // the price before a discount
  bool Bought = false;
  bool Popular = false;
  bool MostValue = false;
  int Extra = 0;
  DESCRIBE(ShopItem, Element,
           FIELDS(UID, ItemId, ImageAsset, ItemType, CustomData, EndDate, Subtitle, Currency, Price, StandardPrice, Bought,
                  Popular, MostValue, Extra))
};
/// Takes a larger cell in the grid than a SmallItem.
struct BigItem : ShopItem {
  DESCRIBE(BigItem, ShopItem)
};
struct SmallItem : ShopItem {
  DESCRIBE(SmallItem, ShopItem)
};

/// One item of an offer.
struct OfferItem : ShopItem {
  int Quantity = 0;
  bool operator==(const OfferItem& other) const { return ItemId == other.ItemId; }
  DESCRIBE(OfferItem, ShopItem, FIELDS(Quantity))
};

/// Sells several items for one price.
struct Offer : Element {
  std::string UID;
  float Price = 0;
  float StandardPrice = 0;  // the price before a discount
  std::string Currency;
  float ValueMultiplier = 0;
  bool OneTimePurchaseLabel = false;
  bool ValueMultiplierPanel = false;
  DateTime EndDate;
  std::string PanelColor;
  std::string BackgroundAsset;
  std::vector<OfferItem> Items;
  bool Bought = false;
  DESCRIBE(Offer, Element,
           FIELDS(UID, Price, StandardPrice, Currency, ValueMultiplier, OneTimePurchaseLabel, ValueMultiplierPanel, EndDate,
                  PanelColor, BackgroundAsset, Items, Bought))
};

/// Invites players without an account to register. It doesn't come from the server: the client adds it to the tree.
struct RegistrationOffer : Element {
  DESCRIBE(RegistrationOffer, Element)
};

/// How the tree is written as JSON. An element of an unknown class is read as a plain Element.
const JsonChoices& ShopSerializerSettings();
