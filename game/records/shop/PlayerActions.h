#pragma once
// What a purchase has changed of the player, as the backend tells it. Named like its JSON.
#include <map>

#include "game/records/shop/Product.h"
#include "game/records/trainer/Items.h"

struct PlayerAction {
  virtual ~PlayerAction() = default;
  DESCRIBE(PlayerAction, Nothing)
};

/// The trainer's new body.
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

/// What is left of each currency that it names.
struct VirtualCurrencyChanged : PlayerAction {
  CurrencyBalances Currencies;
  DESCRIBE(VirtualCurrencyChanged, PlayerAction, FIELDS(Currencies))
};

using PlayerActionList = std::vector<std::shared_ptr<PlayerAction>>;
std::string SerializeActions(const PlayerActionList& actions);
/// Throws when any of it can't be read.
PlayerActionList DeserializeActions(const std::string& text);
