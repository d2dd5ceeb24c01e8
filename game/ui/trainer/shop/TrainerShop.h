#pragma once
#include "game/contracts/ITrainerServices.h"
#include "game/contracts/ShopsVersions.h"
#include "game/data/UserData.h"

/// The trainer's shop that is open, for its screen and the bag over it: what it sells, and the purchase.
class TrainerShop : public Owner {
 public:
  /// What is confirmed in the cart is the player's now. The cart is emptied after that.
  Signal<> ProductsPurchasedEvent;

  /// Asks the backend only when this device doesn't know the newest contents.
  Task<> RetrieveShopContents(std::string shopId);
  bool IsOpen() const { return m_known.contains(m_shopId); }
  /// In the shop's order; none before the contents are there.
  std::vector<std::shared_ptr<const Product>> GetProductsWithCategoriesForGender(
      Gender gender, const std::vector<std::string>& categories) const;
  /// Hair and eyebrows only while they are worn.
  bool IsProductOwned(const Product& product) const;
  /// Buys what is confirmed in the cart. False when nothing was bought; the player has been told why.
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
