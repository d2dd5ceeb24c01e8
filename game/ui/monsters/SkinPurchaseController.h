#pragma once
#include "game/contracts/IMonsterServices.h"
#include "game/data/UserData.h"

/// Buys skins for gems.
class SkinPurchaseController : public Owner {
 public:
  Signal<> OnSkinPurchased;
  /// What the catalog asks for it; 0 when it isn't for sale.
  static int PriceOf(const std::string& skinId);
  /// False, and nothing is paid, when the backend refuses; and when the line is lost, of which the game's alert tells.
  Task<bool> PurchaseSkin(MonsterSkinData skin);

 private:
  Ref<IPurchaseSkinService> m_purchaseSkinService;
  DESCRIBE(SkinPurchaseController, Nothing, INJECTED(m_purchaseSkinService))
};
