#pragma once
#include "game/contracts/ISocialClientService.h"
#include "localworld/backend/LocalBackend.h"

// The monster mall. title/Mall.json says what it has, and LocalShop.cpp by which rules it is sold. Requests are never trusted.

/// The shop as this player sees it now.
Shop ShopFor(const LocalPlayer& player);
/// From now on these offers aren't new for the player.
void RememberOffers(LocalPlayer& player, const Shop& shop);
/// `wanted` is the text that the shop's entry gave to the client. Empty if the player can't buy this, or if it costs something
/// else than in the shop that the player was shown: then nothing has changed.
std::optional<PurchaseResultData> SellTo(LocalBackend& backend, LocalPlayer& player, const std::string& wanted,
                                         const Shop& shown = {});
