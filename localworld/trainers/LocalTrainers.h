#pragma once
// What the backend decides about trainers: which looks exist, what their shops sell, and which clothes a player has.
#include "game/contracts/OnlineItems.h"
#include "game/data/ItemDatabase.h"
#include "game/records/shop/PlayerActions.h"

class LocalBackend;
struct LocalPlayer;

class LocalTrainers {
 public:
  LocalTrainers() = default;
  LocalTrainers(const std::string& content, const std::vector<ItemDefinition>& catalog);

  /// By their names.
  std::map<std::string, ShopContents> shops;
  ::Defaults defaults;

  /// Null if it is unknown.
  const CharacterVisualDef* Visual(std::string_view id) const;
  /// Whether a trainer can look like this.
  bool CanBe(const Skin& skin) const;

 private:
  bool Fits(const OptionalText& id, Gender gender, std::string_view kind) const;
  ItemDatabase m_items;
  ColorOptions m_colours;
};

/// Gives the player the clothes that everybody has at first. Nobody needs to buy them.
void GrantPlainClothes(LocalBackend& backend, LocalPlayer& player);
/// The part of an outfit that the player really owns. Any client could store an outfit with other clothes.
Outfit OwnedPartOf(Outfit outfit, const LocalPlayer& player);
Skin SkinOf(const LocalPlayer& player);
void SetSkin(LocalPlayer& player, const Skin& skin);

// These are parts of the answer to a purchase.
std::shared_ptr<PlayerAction> NewLook(const Skin& skin);
std::shared_ptr<PlayerAction> BalancesOf(const LocalPlayer& player);
