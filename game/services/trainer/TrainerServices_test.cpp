// Tests the trainer's shops and outfits with the real client of the backend, which talks with a local server.
#include "game/services/trainer/TrainerServices.h"

#include "engine/base/Log.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "game/backend/PlayfabService.h"
#include "game/base/GameConfig.h"
#include "game/data/SavedTextsUpload.h"
#include "game/data/TestGameData.h"
#include "game/data/UserDataParseService.h"
#include "game/services/TestTime.h"
#include "localworld/TestWorld.h"
#include "localworld/battles/Combatant.h"

namespace {
struct TrainerServicesTest : testing::Test {
  TestGameData data;
  TestWorld world;
  LocalBackend& backend = world->backend;
  Owned<PlayfabService> online = Make<PlayfabService>();
  Owned<UserData> user = Make<UserData>();
  Owned<UserDataParseService> parser = Make<UserDataParseService>();
  Owned<PossessionsRenewal> renewal = Make<PossessionsRenewal>();
  TestTime servers;
  Owned<TrainerServices> services = Make<TrainerServices>();
  Owned<SavedTextsUpload> uploads = Make<SavedTextsUpload>();
  ShoppingCart cart;
  Injector injector{"test"};
  LocalPlayer* player = nullptr;

  TrainerServicesTest() {
    injector.Bind(user);
    injector.BindAs<IOnlineService>(online.Get());
    injector.Bind(parser);
    injector.Bind(renewal);
    injector.BindAs<IRemoteTimeService>(&servers);
    injector.Inject(*renewal);
    injector.Inject(*services);
    injector.Inject(*uploads);
    uploads->Initialize();
    GameConfig::BACKEND_ADDRESS = world->web.address();
    online->Initialize();
    EXPECT_TRUE(Await(online->ClientAuthenticate()));
    user->PlayerId = online->PlayerInfo().PlayerId;
    player = backend.players.Find(user->PlayerId);
    player->currencies["GS"] = 700;
    Load();
  }
  ~TrainerServicesTest() override { GameConfig::Reset(); }

  /// Fetches the player's data, as each start of the menu does.
  void Load() {
    GetPlayerCombinedInfoRequestParams parts;
    parts.GetUserData = parts.GetUserReadOnlyData = parts.GetUserInventory = parts.GetUserVirtualCurrency = true;
    parser->Parse(*user, Await(online->GetPlayerCombinedInfo(user->PlayerId, parts)).result);
  }
  void Want(std::initializer_list<const char*> ids) {
    for (const char* id : ids)
      for (const auto& product : Await(services->GetShopContents("FashionShop")).Products)
        if (product->Id == id) cart.AddProduct(product);
  }
  void Lose(int answers) {
    ExpectLog("Backend request Purchase");
    backend.faults.Add({.call = "ExecuteFunction", .times = answers, .ending = "cut"});
  }
};
}  // namespace

TEST_F(TrainerServicesTest, APurchaseIsChargedOnceAndIsThePlayersAtOnce) {
  Want({"f_socks_sky", "f_crown_gold"});
  ASSERT_EQ(cart.GetProductCount(), 2);
  cart.SetProductConfirmationStatus(cart.GetProducts()[1], false);
  uint32_t told = 0;
  AnalyticsEvents().ShopPurchase.Connect(*user, [&](const ShopPurchaseEventArgs& bought) { told = bought.GoldPrice; });
  Lose(2);
  Await(services->Purchase("FashionShop", cart));
  EXPECT_EQ(told, cart.GetProducts()[0]->GetChosenPrice().Amount);
  EXPECT_EQ(user->Gold(), 1000 - int(told));
  EXPECT_EQ(player->currencies["GC"], user->Gold());
  EXPECT_TRUE(user->UserOwnsItem("f_socks_sky"));
  EXPECT_FALSE(user->UserOwnsItem("f_crown_gold"));
  size_t owned = user->Inventory.size();
  Await(services->Purchase("FashionShop", cart));
  EXPECT_EQ(user->Inventory.size(), owned) << "told again";

  user->SetGold(0);
  player->currencies["GC"] = 0;
  cart.Clear();
  Want({"f_shoes_sky"});
  try {
    Await(services->Purchase("FashionShop", cart));
    ADD_FAILURE();
  } catch (const ShopServiceException& refusal) {
    EXPECT_EQ(refusal.code, ShopErrorCode::NotEnoughCurrency);
  }
  EXPECT_EQ(user->Inventory.size(), owned);
}

/// The answer to a purchase is lost, so the service asks what the player has now.
TEST_F(TrainerServicesTest, WithoutAUsableAnswerWhatIsBoughtIsKnownAllTheSame) {
  Want({"f_socks_sky"});
  Lose(0);
  EXPECT_THROW(Await(services->Purchase("FashionShop", cart)), OnlineServiceException);
  EXPECT_TRUE(user->UserOwnsItem("f_socks_sky"));
  EXPECT_EQ(player->currencies["GC"], user->Gold());
  EXPECT_LT(user->Gold(), 1000);

  backend.faults.Clear();
  auto spoil = [](const std::string&, std::string body) { return body.replace(body.find("ActionsPayload"), 7, "Nothing"); };
  backend.faults.Add({.call = "ExecuteFunction", .change = spoil});
  user->CharacterConfig.Skin.gender = Gender::FEMALE;
  EXPECT_ANY_THROW(Await(services->PurchaseBodyChange({3, "f_eyes_star", 1, "f_mouth_cat", Gender::FEMALE})));
  EXPECT_EQ(user->CharacterConfig.Skin.eyesId, "f_eyes_star");
  EXPECT_EQ(user->TotalBodyChanges, 1);
}

/// During a purchase, for example, gems from the phone's store may arrive.
TEST_F(TrainerServicesTest, WhatArrivesDuringAPurchaseIsCounted) {
  Want({"f_socks_sky"});
  backend.faults.Add({.call = "ExecuteFunction", .change = [this](const std::string&, std::string answer) {
                        player->currencies["GC"] += 500;
                        user->SetGold(user->Gold() + 500);
                        return answer;
                      }});
  Await(services->Purchase("FashionShop", cart));
  EXPECT_EQ(user->Gold(), player->currencies["GC"]);
  EXPECT_TRUE(user->UserOwnsItem("f_socks_sky"));
}

TEST_F(TrainerServicesTest, ABodyChangeCountsOnce) {
  BodyChange change{3, "f_eyes_star", 1, "f_mouth_cat", Gender::FEMALE};
  user->CharacterConfig.Skin.gender = Gender::FEMALE;
  Lose(1);
  Await(services->PurchaseBodyChange(change));
  EXPECT_EQ(user->TotalBodyChanges, 1);
  EXPECT_EQ(user->Gems(), 700);
  EXPECT_EQ(user->CharacterConfig.Skin.eyesId, "f_eyes_star");
  Load();
  EXPECT_EQ(user->TotalBodyChanges, 1);
  change.SkinColorIndex = 99;
  EXPECT_THROW(Await(services->PurchaseBodyChange(change)), ShopServiceException);
  EXPECT_EQ(user->TotalBodyChanges, 1);
}

TEST_F(TrainerServicesTest, OutfitsReachTheBackendHoweverLongItTakes) {
  auto worn = [&] { return OutfitOf(*player, Gender::FEMALE).equippedClothes; };
  OutfitConfig outfits;
  outfits.SetSelectedOutfitIndex(3);
  outfits.SetCurrentOutfit(std::make_shared<Outfit>(Outfit{{"f_shirt_plain", "f_trousers_plain", "f_crown_gold"}}));
  backend.faults.Add({.call = "UpdateUserData", .status = 400, .errorCode = 1000});
  ExpectLog("UpdateUserData");
  user->SaveOutfitConfig(Gender::FEMALE, outfits);
  auto hasFailed = [] {
    return std::ranges::any_of(LoggedLines(),
                               [](auto& line) { return line.find("[PlayfabService - ClientUpdateUserData]") != line.npos; });
  };
  EXPECT_TRUE(MainLoop::Get().RunUntil(hasFailed, 30));
  Load();  // the menu starts again
  EXPECT_EQ(user->CharacterConfig.FemaleOutfitConfig, outfits) << "what the backend says is older";
  MainLoop::Get().RunFrame(11);
  EXPECT_TRUE(MainLoop::Get().RunUntil([&] { return !user->saved.HasUnsent(); }, 30));
  EXPECT_EQ(worn(), (std::vector<std::string>{"f_shirt_plain", "f_trousers_plain"}))
      << "others don't see a crown that isn't owned";
  user->CharacterConfig = {};
  Load();
  EXPECT_EQ(user->CharacterConfig.FemaleOutfitConfig, outfits);
}
