#pragma once
// Tells what a purchase has changed for the player. Members are named as in the backend's JSON.
#include <map>

#include "game/records/shop/Product.h"
#include "game/records/trainer/Items.h"

struct PlayerAction {
  virtual ~PlayerAction() = default;
  DESCRIBE(PlayerAction, Nothing)
};

/// The trainer has a new body.
struct PlayerUpdatedSkin : PlayerAction {
  ::Skin Skin;
  DESCRIBE(PlayerUpdatedSkin, PlayerAction, FIELDS(Skin))
};

struct ItemsGranted : PlayerAction {
  std::vector<std::shared_ptr<Item>> Items;
  DESCRIBE(ItemsGranted, PlayerAction, FIELDS(Items))
};

struct CurrencyBalances : std::map<Currency, int> {};
void ReadValue(JsonReader& reader, const Json& json, CurrencyBalances& out);
Json WriteValue(const JsonChoices& choices, const CurrencyBalances& in);

/// The new balance of each currency that has changed.
struct VirtualCurrencyChanged : PlayerAction {
  CurrencyBalances Currencies;
  DESCRIBE(VirtualCurrencyChanged, PlayerAction, FIELDS(Currencies))
};

using PlayerActionList = std::vector<std::shared_ptr<PlayerAction>>;
std::string SerializeActions(const PlayerActionList& actions);
/// Throws if any part of the text can't be read.
PlayerActionList DeserializeActions(const std::string& text);
