#include "game/ui/shop/ShopSelectionScreen/ShopSelectionScreen.h"

Task<> ShopSelectionScreen::OnOpen() {
  shops->SetPosition({0, 0});
  CheckForNews().Forget();
  return DoneTask();
}

Task<> ShopSelectionScreen::CheckForNews() {
  monsterMall_offerNotification->SetActive(false);
  monsterMall_standardNotification->SetActive(false);
  Task<std::shared_ptr<Shop>> asked = m_mall->GetShop();
  std::shared_ptr<Shop> shop = co_await asked;
  if (!shop) co_return;
  monsterMall_offerNotification->SetActive(shop->newOfferAdded);
  monsterMall_standardNotification->SetActive(!shop->newOfferAdded && (shop->newItemAdded || shop->newDailyRotation));
}
