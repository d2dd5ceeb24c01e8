#include "game/ui/shop/MallNews.h"

void MallNews::OnCreate() {
  m_mall->ShopReceivedEvent.Connect(this, [this](std::shared_ptr<Shop>) { Look().Forget(); });
  m_controller->OnOffersAndItemsViewedStateChangedEvent.Connect(this, [this] { Look().Forget(); });
  Look().Forget();
}

Task<> MallNews::Look() {
  std::shared_ptr<Shop> shop = co_await m_mall->GetShop();
  offer->SetActive(shop && shop->newOfferAdded);
  goods->SetActive(shop && !shop->newOfferAdded && (shop->newItemAdded || shop->newDailyRotation));
}
