#include "game/ui/common/GameData_sample.h"
#include "game/ui/trainer/SampleCart.h"

namespace {
void SampleRoomData(SampleData& data) { SamplePlayer(data); }

/// More than the player has gems.
void SampleCartData(SampleData& data) {
  SampleRoomData(data);
  ShoppingCart& cart = data.Get<ShoppingCart>();
  cart.Clear();
  for (auto& [id, price] : {std::pair("f_crown_gold", Price{450, Currency::GEMS}),
                            {"f_jacket_lagoon", {800, Currency::GOLD}},
                            {"f_shoes_sky", {300, Currency::GOLD}}}) {
    auto product = std::make_shared<SingleItem>();
    product->Id = product->ItemId = id;
    product->Prices = {price};
    cart.AddProduct(product);
    cart.GetProducts().back()->ChosenCurrency = price.Currency;
  }
}

const ScreenSamples rooms{
    {"WardrobeScreen", SampleRoomData}, {"FashionShopScreen", SampleRoomData},       {"HairSalonScreen", SampleRoomData},
    {"BodyLabScreen", SampleRoomData},  {"CharacterCreationScreen", SampleRoomData}, {"ShoppingCartPopup", SampleCartData},
};
}  // namespace
