#pragma once
// What the backend decides about trainers: which looks there are, what their shops sell, and whose clothes are whose.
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

  /// None for an unknown one.
  const CharacterVisualDef* Visual(std::string_view id) const;
  /// Whether somebody can look like that.
  bool CanBe(const Skin& skin) const;

 private:
  bool Fits(const OptionalText& id, Gender gender, std::string_view kind) const;
  ItemDatabase m_items;
  ColorOptions m_colours;
};

/// What everybody begins with, for girls and for boys: nobody buys it, and it can always be worn again.
void GrantPlainClothes(LocalBackend& backend, LocalPlayer& player);
/// Outfits are texts that any client can write: others see only what the player owns.
Outfit OwnedPartOf(Outfit outfit, const LocalPlayer& player);
Skin SkinOf(const LocalPlayer& player);
void SetSkin(LocalPlayer& player, const Skin& skin);

// What purchases answer.
std::shared_ptr<PlayerAction> NewLook(const Skin& skin);
std::shared_ptr<PlayerAction> BalancesOf(const LocalPlayer& player);
