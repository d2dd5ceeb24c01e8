#include "localworld/trainers/LocalTrainers.h"

#include "engine/base/Log.h"
#include "engine/testing/Testing.h"
#include "game/base/DataKeys.h"
#include "game/records/TextCodec.h"
#include "game/records/shop/TrainerOrders.h"
#include "localworld/TestWorld.h"
#include "localworld/functions/Functions.h"

namespace {
const Skin girl{Gender::FEMALE, 1, "f_eyes_round", 0, "f_eyebrows_soft", "f_mouth_smile", "f_hair_short", 1};

struct LocalTrainersTest : testing::Test {
  TestWorld world;
  LocalBackend& backend = world->backend;
  LocalPlayer& player = backend.players.Create();
  int &gold = player.currencies["GC"], &gems = player.currencies["GS"];

  LocalTrainersTest() {
    SetSkin(player, girl);
    gold = 1000;
    gems = 600;
  }
  template <class A, class Q> A Call(ServerFunction function, const Q& question) {
    Json argument = WriteJson(question, {.enumNames = true});
    FunctionCall call{backend, player, argument};
    A answer;
    ReadJson(function(call), answer).ThrowIfAny();
    return answer;
  }
  /// The reason if it is refused, and otherwise what is left of both currencies.
  std::string Buy(const char* shop, std::vector<OrderProduct> products) {
    PurchaseResponse answer = Call<PurchaseResponse>(Purchase, PurchaseOrderRequest{shop, std::move(products)});
    if (answer.Error) return std::string(NameOf(answer.Error->Code));
    actions = DeserializeActions(answer.ActionsPayload);
    auto& left = dynamic_cast<VirtualCurrencyChanged&>(*actions.at(1)).Currencies;
    EXPECT_EQ(left[Currency::GOLD], gold);
    EXPECT_EQ(left[Currency::GEMS], gems);
    return fmt::format("{} {}", gold, gems);
  }
  std::string Change(const BodyChange& wanted) {
    auto answer = Call<PurchaseBodyChangeResponse>(PurchaseBodyChange, PurchaseBodyChangeRequest{wanted});
    return answer.Error ? std::string(NameOf(answer.Error->Code)) : fmt::format("{} gems", gems);
  }
  std::string Create(std::string name, const Skin& skin = girl) {
    auto answer = Call<CharacterCreationResult>(CreateCharacter, CharacterCreationRequest{std::move(name), skin});
    return answer.Error ? answer.Error->Message : "";
  }
  bool Owns(const char* id) { return std::ranges::count(player.inventory, id, &ItemInstanceData::ItemId) == 1; }
  PlayerActionList actions;
};
}  // namespace

TEST_F(LocalTrainersTest, ShopsSellWhatTheCatalogPrices) {
  for (auto [shop, first] : {std::pair("FashionShop", "HATS"), std::pair("HairSalon", "Hair")}) {
    ShopContents contents;
    std::string text = Call<GetShopResponse>(GetShop, GetShopRequest{shop}).ShopContents;
    ReadJson(*Decompress(text), contents, ShopContentsSerializerSettings()).ThrowIfAny();
    ASSERT_GT(contents.Products.size(), 60u);
    EXPECT_EQ(contents.Products[0]->Categories, std::vector<std::string>{first});
    auto worth = [&](size_t place) {
      const Price& price = contents.Products[place]->Prices[0];
      return std::pair(price.Currency, price.Amount);
    };
    EXPECT_GT(worth(1), std::max(worth(0), worth(2))) << "in the middle lies what one saves for";
    for (auto& product : contents.Products) EXPECT_GT(product->Prices.at(0).Amount, 0u) << product->Id;
  }
  EXPECT_THROW(Call<GetShopResponse>(GetShop, GetShopRequest{"Bakery"}), std::runtime_error);
}

TEST_F(LocalTrainersTest, PurchasesFollowTheRules) {
  OrderProduct socks{"f_socks_sky"}, shoes{"f_shoes_sky"}, hair{"f_hair_twins"}, pink{"f_hair_short_pink"};
  uint32_t price = 0;
  for (auto& product : backend.title.trainers.shops["FashionShop"].Products)
    if (product->Id == "f_socks_sky") price = product->Prices[0].Amount;
  std::string left = fmt::format("{} 600", 1000 - 300 - price);
  EXPECT_EQ(Buy("FashionShop", {socks, shoes}), left);
  std::string id = dynamic_cast<ItemsGranted&>(*actions[0]).Items.at(0)->UID;
  EXPECT_EQ(Buy("FashionShop", {socks, shoes, socks}), left) << "the first answer was lost";
  EXPECT_EQ(dynamic_cast<ItemsGranted&>(*actions[0]).Items.at(0)->UID, id);
  EXPECT_TRUE(Owns("f_socks_sky") && Owns("f_shoes_sky"));

  struct Case {
    const char* shop;
    std::vector<OrderProduct> products;
    const char* refusal;
  };
  for (const Case& c : {Case{"Bakery", {socks}, "ShopNotFound"}, Case{"FashionShop", {{"f_shirt_plain"}}, "ProductNotFound"},
                        Case{"FashionShop", {{"m_shoes_sky"}}, "ProductNotFound"}, Case{"HairSalon", {shoes}, "ProductNotFound"},
                        Case{"FashionShop", {{"f_shoes_boots", Currency::GEMS}}, "PriceNotFound"},
                        Case{"FashionShop", {{"f_shoes_boots"}, {"f_jacket_lagoon"}}, "NotEnoughCurrency"}})
    EXPECT_EQ(Buy(c.shop, c.products), c.refusal);
  EXPECT_FALSE(Owns("f_shoes_boots"));

  gold = 500;
  EXPECT_EQ(Buy("HairSalon", {pink, hair}), "250 600") << "only one can be on a head";
  EXPECT_EQ(Buy("HairSalon", {hair}), "250 600");
  EXPECT_EQ(dynamic_cast<PlayerUpdatedSkin&>(*actions.at(2)).Skin.hairId, "f_hair_twins");
  EXPECT_EQ(SkinOf(player).hairId, "f_hair_twins");
}

TEST_F(LocalTrainersTest, TheFirstBodyIsFree) {
  BodyChange wanted{2, "f_eyes_star", 1, "f_mouth_cat", Gender::FEMALE};
  EXPECT_EQ(Change(wanted), "600 gems");
  EXPECT_EQ(Change(wanted), "600 gems") << "asked again for the same";
  wanted.Gender = Gender::MALE;
  EXPECT_EQ(Change(wanted), "ProductNotFound") << "with a girl's eyes";
  wanted = {2, "m_eyes_round", 1, "m_mouth_smile", Gender::MALE};
  EXPECT_EQ(Change(wanted), "100 gems");
  EXPECT_EQ(SkinOf(player).hairId, "m_hair_short");
  wanted.SkinColorIndex = 0;
  EXPECT_EQ(Change(wanted), "NotEnoughCurrency");
  wanted.SkinColorIndex = 99;
  EXPECT_EQ(Change(wanted), "ProductNotFound");
  EXPECT_EQ(player.ReadOnlyData(TOTAL_BODY_CHANGES_KEY), "2");
}

TEST_F(LocalTrainersTest, ACharacterGetsANameAndPlainClothes) {
  EXPECT_NE(Create("Mika"), "") << "there is no starter yet";
  player.SetReadOnlyData(TUTORIAL_STEP_KEY, "TRAINER_CUSTOMIZATION_AND_NAME");
  backend.players.Create().displayName = "Ann";
  Skin impossible = girl;
  impossible.hairId = "m_hair_short";
  EXPECT_EQ(Create("X"), "the name can't be had");
  EXPECT_EQ(Create("ann"), "the name can't be had");
  EXPECT_EQ(Create("Bo", impossible), "nobody can look like that");
  EXPECT_EQ(Create("Bo"), "");
  EXPECT_EQ(Create("Mika"), "") << "the answer was lost, and another name is nicer";
  EXPECT_EQ(player.displayName, "Mika");
  EXPECT_TRUE(Owns("f_shirt_plain") && Owns("m_shirt_plain") && Owns("f_jacket_bomber"));
  player.SetReadOnlyData(TUTORIAL_STEP_KEY, "OPEN_CHEST_1");
  EXPECT_NE(Create("Bo"), "");
  EXPECT_EQ(OwnedPartOf({{"f_shirt_plain", "f_crown_gold"}}, player).equippedClothes, std::vector<std::string>{"f_shirt_plain"});
}
