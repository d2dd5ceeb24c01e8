#include "game/data/TrainerShopMaker.h"

#include <algorithm>
#include <map>

#include "game/data/Currencies.h"

namespace {
using Products = std::vector<std::shared_ptr<Product>>;

struct Shelf {
  std::string_view shop;
  std::vector<std::string> kinds;  // of the visuals that the shop sells
  std::string_view category = {};  // the products' category; if it is empty, the visual's kind is used
};
const Shelf shelves[] = {
    {"FashionShop", {"HATS"}},
    {"FashionShop", {"GLASSES", "RINGS"}},
    {"FashionShop", {"SHIRTS"}},
    {"FashionShop", {"JACKETS"}},
    {"FashionShop", {"GLOVES"}},
    {"FashionShop", {"TROUSERS"}},
    {"FashionShop", {"SOCKS", "UNDERWEAR"}},
    {"FashionShop", {"SHOES"}},
    {"HairSalon", {"HAIRS"}, "Hair"},
    {"HairSalon", {"EYEBROWS"}, "Eyebrows"},
};

std::vector<Price> PricesOf(const ItemDefinition& item) {
  std::vector<Price> prices;
  for (Currency currency : {Currency::GOLD, Currency::GEMS})
    if (uint32_t price = item.PriceIn(NamesOf(currency).code)) prices.push_back({price, currency});
  return prices;
}

/// A trainer can only wear one of the things that have the same place.
std::string PlaceOf(const CharacterVisualDef& visual) {
  if (visual.occupiedSlots.empty()) return visual.categoryTag;
  return visual.categoryTag + std::to_string(visual.occupiedSlots.front().layer);
}

/// Puts the most expensive third into the middle of the rows.
void LayOut(Products goods, Products& shop) {
  constexpr long row = 3;
  Products dearest = goods;
  auto worth = [](const std::shared_ptr<Product>& product) {
    return std::pair(product->Prices[0].Currency, product->Prices[0].Amount);
  };
  std::ranges::stable_sort(dearest, std::greater(), worth);
  dearest.resize(dearest.size() / size_t(row));
  std::erase_if(goods, [&](auto& product) { return std::ranges::count(dearest, product) > 0; });
  for (long i = 0; i < long(dearest.size()); i++) goods.insert(goods.begin() + row * i + 1, dearest[size_t(i)]);
  shop.insert(shop.end(), goods.begin(), goods.end());
}
}  // namespace

ShopContents MakeTrainerShop(std::string_view shopId, const std::vector<ItemDefinition>& catalog,
                             const std::vector<std::shared_ptr<const CharacterVisualDef>>& visuals) {
  std::map<std::string_view, const ItemDefinition*> items;
  for (const ItemDefinition& item : catalog) items[item.ItemId] = &item;
  ShopContents shop;
  for (const Shelf& shelf : shelves)
    for (Gender gender : {Gender::FEMALE, Gender::MALE}) {
      Products goods;
      for (const std::shared_ptr<const CharacterVisualDef>& visual : visuals) {
        auto item = items.find(visual->Id);
        if (shelf.shop != shopId || visual->gender != gender || !std::ranges::count(shelf.kinds, visual->categoryTag)) continue;
        if (item == items.end() || PricesOf(*item->second).empty()) continue;
        auto product = std::make_shared<SingleItem>();
        product->Id = product->ItemId = visual->Id;
        product->Prices = PricesOf(*item->second);
        product->Categories = {shelf.category.empty() ? visual->categoryTag : std::string(shelf.category)};
        product->Tag = PlaceOf(*visual);
        goods.push_back(std::move(product));
      }
      LayOut(std::move(goods), shop.Products);
    }
  return shop;
}
