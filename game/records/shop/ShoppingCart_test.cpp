#include "game/records/shop/ShoppingCart.h"

#include "engine/testing/Testing.h"

namespace {
std::shared_ptr<SingleItem> Item(std::string id, std::vector<Price> prices) {
  auto item = std::make_shared<SingleItem>();
  item->Id = id;
  item->Prices = std::move(prices);
  return item;
}
}  // namespace

TEST(ShoppingCart, SumsConfirmedProducts) {
  ShoppingCart cart;
  int changes = 0, states = 0;
  cart.ShoppingCartChangedEvent.Connect(cart, [&] { changes++; });
  cart.ProductStateChangedEvent.Connect(cart, [&] { states++; });
  EXPECT_EQ(cart.GetTotalPrice()[Currency::GOLD], 0u);

  cart.AddProduct(Item("hat", {{100, Currency::GOLD}, {20, Currency::GOLD}}));
  cart.AddProduct(Item("wig", {{50, Currency::GOLD}, {5, Currency::GEMS}}));
  cart.GetProducts()[1]->ChosenCurrency = Currency::GEMS;
  EXPECT_EQ(cart.GetTotalPrice()[Currency::GOLD], 100u);
  EXPECT_EQ(cart.GetTotalPrice()[Currency::GEMS], 5u);
  cart.SetProductConfirmationStatus(cart.GetProducts()[0], false);
  std::vector<std::pair<Currency, uint32_t>> sums;
  for (auto& [currency, sum] : cart.GetTotalPrice()) sums.emplace_back(currency, sum);
  EXPECT_EQ(sums, (std::vector<std::pair<Currency, uint32_t>>{{Currency::GEMS, 5}}));
  EXPECT_TRUE(cart.ContainsProduct("hat"));
  EXPECT_EQ(changes, 2);
  EXPECT_EQ(states, 1);

  cart.AddProduct(cart.GetProducts()[0]->Product);
  cart.RemoveProduct(*cart.GetProducts()[0]->Product, false);
  EXPECT_EQ(cart.GetProductCount(), 1);
  EXPECT_EQ(changes, 3);
  cart.AddProduct(Item("crown", {{7, Currency::GEMS}}));
  EXPECT_EQ(cart.GetTotalPrice()[Currency::GEMS], 12u) << "it can't be had for gold";
  cart.AddProduct(Item("free", {}));
  EXPECT_THROW(cart.GetTotalPrice(), PriceSelectionException);
}

TEST(ShoppingCart, ContentsNameTheirClasses) {
  std::string text =
      R"({"$type":"ShopContents","Products":[{"$type":"SingleItem","Prices":[{"$type":"Price","Amount":3,"Currency":1}],)"
      R"("Id":"a","Categories":["HATS"],"Tag":"","ItemId":"hat"}]})";
  ShopContents contents;
  ReadJson(text, contents, ShopContentsSerializerSettings()).ThrowIfAny();
  EXPECT_EQ(contents.Products.at(0)->GetLocalizableName(), "hat");
  EXPECT_EQ(contents.Products[0]->GetPriceForCurrency(Currency::GEMS).Amount, 3u);
  EXPECT_EQ(WriteJson(contents, ShopContentsSerializerSettings()).Text(), text);
  EXPECT_FALSE(
      ReadJson(R"({"$type":"ShopContents","Products":[{"$type":"Process"}]})", contents, ShopContentsSerializerSettings())
          .Empty());
}
