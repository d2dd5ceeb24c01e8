#pragma once
// The monster mall's shop: a tree that the social server describes and the mall's screens lay out. Named like its JSON.
#include <map>
#include <memory>

#include "engine/base/Dates.h"
#include "engine/base/Json.h"

struct Element {
  std::string Name;  // of a tab: its label's text key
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

/// Shows its children in a grid until they are replaced.
struct Container : Element {
  DateTime EndDate;
  int Rows = 0;
  DESCRIBE(Container, Element, FIELDS(EndDate, Rows))
};

struct ShopItem : Element {
  std::string UID;                                // of the entry in the shop
  std::string ItemId;                             // in the catalog
  std::string ImageAsset;                         // an address
  std::string ItemType;                           // kind of goods, as "EXP"
  std::map<std::string, std::string> CustomData;  // sent back to buy it
  DateTime EndDate;
  std::string Subtitle;
  std::string Currency;
  float Price = 0;
  float StandardPrice = 0;  // the former price
  bool Bought = false;
  bool Popular = false;
  bool MostValue = false;
  int Extra = 0;
  DESCRIBE(ShopItem, Element,
           FIELDS(UID, ItemId, ImageAsset, ItemType, CustomData, EndDate, Subtitle, Currency, Price, StandardPrice, Bought,
                  Popular, MostValue, Extra))
};
/// The two sizes of cells.
struct BigItem : ShopItem {
  DESCRIBE(BigItem, ShopItem)
};
struct SmallItem : ShopItem {
  DESCRIBE(SmallItem, ShopItem)
};

/// A part of an offer.
struct OfferItem : ShopItem {
  int Quantity = 0;
  bool operator==(const OfferItem& other) const { return ItemId == other.ItemId; }
  DESCRIBE(OfferItem, ShopItem, FIELDS(Quantity))
};

/// Several items for one price.
struct Offer : Element {
  std::string UID;
  float Price = 0;
  float StandardPrice = 0;  // the former price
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

/// Invites a player without an account to register; the client itself puts it into the tree.
struct RegistrationOffer : Element {
  DESCRIBE(RegistrationOffer, Element)
};

/// How the tree is read and written on both sides. An element of an unknown class is read as a plain one.
const JsonChoices& ShopSerializerSettings();
