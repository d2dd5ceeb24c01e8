#include "game/records/shop/Shop.h"

#include "engine/testing/Testing.h"

TEST(Shop, KeepsItsClassesOnTheWay) {
  std::string text = R"({"Children":[{"Name":"OffersTabLabel","Children":[)"
                     R"({"$type":"ShopLibrary.ShopUIDescriptions.Container, Common","Rows":2,"EndDate":"2024-05-17T09:00:00Z",)"
                     R"("Children":[{"$type":"ShopLibrary.ShopUIDescriptions.BigItem, Common","ItemId":"Monster_4","Price":1.5,)"
                     R"("CustomData":{"UID":"7"}}]},)"
                     R"({"$type":"ShopLibrary.ShopUIDescriptions.Offer, Common","Items":[{"ItemId":"Chest_1","Quantity":3}]},)"
                     R"({"$type":"System.Diagnostics.Process, System","Name":"odd"}]}],"newOfferAdded":true})";
  Shop read;
  ReadJson(text, read, ShopSerializerSettings()).ThrowIfAny();
  Shop shop;  // is written and read again
  ReadJson(WriteJson(read, ShopSerializerSettings()), shop, ShopSerializerSettings()).ThrowIfAny();

  EXPECT_TRUE(shop.newOfferAdded);
  auto& tab = *shop.Children.at(0);
  EXPECT_EQ(typeid(tab), typeid(Element));
  auto& container = dynamic_cast<Container&>(*tab.Children.at(0));
  EXPECT_EQ(container.EndDate.CompactText(), "20240517T09:00:00Z");
  auto& item = dynamic_cast<BigItem&>(*container.Children.at(0));
  EXPECT_EQ(item.Price, 1.5f);
  EXPECT_EQ(item.CustomData.at("UID"), "7");
  auto& offer = dynamic_cast<Offer&>(*tab.Children.at(1));
  EXPECT_EQ(offer.Items.at(0).Quantity, 3);
  auto& odd = *tab.Children.at(2);
  EXPECT_EQ(typeid(odd), typeid(Element));
  EXPECT_EQ(odd.Name, "odd");
}
