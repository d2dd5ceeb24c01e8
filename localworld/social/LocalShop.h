#pragma once
#include "game/contracts/ISocialClientService.h"
#include "localworld/backend/LocalBackend.h"

// The monster mall: what title/Mall.json says, sold by the rules in LocalShop.cpp. Whoever lies about any of it gets nothing.

/// As this player may see it now.
Shop ShopFor(const LocalPlayer& player);
/// They are no news any more the next time.
void RememberOffers(LocalPlayer& player, const Shop& shop);
/// `wanted` is what the entry gave the client to buy it with. None, and nothing has changed, when the player can't have it.
std::optional<PurchaseResultData> SellTo(LocalBackend& backend, LocalPlayer& player, const std::string& wanted);
