#pragma once
#include "game/contracts/ITrainerServices.h"
#include "game/contracts/ShopsVersions.h"
#include "game/data/UserData.h"

/// The trainer's shop that is open now. Its screen and the cart's popup use this to get the products and to buy them.
class TrainerShop : public Owner {
 public:
  /// The player has got everything that is confirmed in the cart. The cart is emptied afterwards.
  Signal<> ProductsPurchasedEvent;

  /// Only asks the backend if this device doesn't have the newest products.
  Task<> RetrieveShopContents(std::string shopId);
  bool IsOpen() const { return m_known.contains(m_shopId); }
  /// Gives them in the shop's order. Empty until the products have been loaded.
  std::vector<std::shared_ptr<const Product>> GetProductsWithCategoriesForGender(
      Gender gender, const std::vector<std::string>& categories) const;
  /// Hair and eyebrows only count as owned while the trainer wears them.
  bool IsProductOwned(const Product& product) const;
  /// Buys what is confirmed in the cart. False if nothing was bought; then the player has already been told why.
  Task<bool> ConfirmPurchase();

 private:
  struct Known {
    int version = 0;
    std::shared_ptr<const ShopContents> contents;
  };
  std::optional<Known> ReadKept(const std::string& shopId, int version) const;
  void Forget(const std::string& shopId);
  bool HasAllThatWasOrdered() const;

  std::string m_shopId;
  std::map<std::string, Known> m_known;  // by the shop's name
  Ref<IShopService> m_service;
  Ref<ShopsVersions> m_shopsVersions;
  Ref<ShoppingCart> m_cart;
  Ref<UserData> m_userData;
  DESCRIBE(TrainerShop, Nothing, INJECTED(m_service, m_shopsVersions, m_cart, m_userData))
};
