#pragma once
#include "game/contracts/IMonsterServices.h"
#include "game/data/UserData.h"

/// Buys skins for gems.
class SkinPurchaseController : public Owner {
 public:
  Signal<> OnSkinPurchased;
  /// Gives the price in the catalog, or 0 if the skin isn't for sale.
  static int PriceOf(const std::string& skinId);
  /// False if the backend has refused, and nothing was paid. Also false if the connection was lost, which an alert tells the
  /// player.
  Task<bool> PurchaseSkin(MonsterSkinData skin);

 private:
  Ref<IPurchaseSkinService> m_purchaseSkinService;
  DESCRIBE(SkinPurchaseController, Nothing, INJECTED(m_purchaseSkinService))
};
