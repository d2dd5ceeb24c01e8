// Tests the records that the whole client sends to analytics and other services.
#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/device/Files.h"
#include "engine/ui/driver/Driver.h"
#include "game/app/ClientTest.h"
#include "game/base/DataKeys.h"
#include "game/contracts/IAttribution.h"
#include "game/contracts/ITrainerServices.h"
#include "game/ui/profile/UserAccountPopup/Account.h"
#include "localworld/chests/LocalChests.h"

namespace {
struct EventsTest : ClientTest {
  template <class T> T& The() { return *client.world.First<SceneContext>()->injector().Get<T>(); }
  UserData& user() { return The<UserData>(); }
  LocalPlayer& player() { return *localWorld->backend.players.Find(user().PlayerId); }
  bool ReachHome() {
    MainMenuManager::ClearLoadingProgress();
    return FramesUntil([this] { return MainMenuManager::DataRetrieved && client.world.Named("HomeScreen"); });
  }
  /// Runs a script of taps. The first button answers every question, so the player pays, and watches advertisements to their end.
  void Play(const std::string& script) {
    Driver driver(client, ReadDriveScript(script, "script"));
    Task<> playing = driver.Run();
    FramesUntil(
        [&] {
          WaitForWorkers();
          if (!WaitingAlerts().empty()) std::exchange(WaitingAlerts(), {}).front().answer.Set(0);
          return playing.Done();
        },
        3000, 0.05);
    EXPECT_EQ(driver.Failure(), "");
  }
  /// Gives all lines since the last call, without their dates. How long something has taken is replaced, as that depends on the
  /// machine.
  std::string Sent() {
    std::string text;
    for (const char* file : {"sent/analytics.txt", "sent/attribution.txt"}) {
      std::string all = Files().data.Has(file) ? Files().data.Read(file) : "";
      for (std::string_view line : Split(all, '\n'))
        if (size_t blank = line.find(' '); blank != line.npos) text += std::string(line.substr(blank + 1)) + "\n";
      Files().data.Delete(file);
    }
    constexpr std::string_view key = "\"timeSpentInSeconds\":";
    if (size_t at = text.find(key); at != text.npos) {
      at += key.size();
      size_t length = text.find(',', at) - at;
      EXPECT_NEAR(ParseNumber<double>(text.substr(at, length)).value_or(0), Time().game, 2) << "since the game began";
      text.replace(at, length, "?");
    }
    return Replace(text, user().PlayerId, "ID");
  }
  /// Counts what the backend is told about the player, besides what reaches the services for analytics.
  void CountPlayerEvents() {
    auto count = [this](const std::string&, std::string answer) { return playerEvents++, answer; };
    localWorld->backend.faults.Add({.call = "WritePlayerEvent", .times = 0, .change = count});
  }
  void BuyShoes() {
    Task<ShopContents> asked = The<IShopService>().GetShopContents("FashionShop");
    ASSERT_TRUE(FramesUntil([&] { return asked.Done(); }));
    ShoppingCart cart;
    for (auto& each : asked.Get().Products)
      if (each->Id == "f_shoes_sky") cart.AddProduct(each);
    Task<> buying = The<IShopService>().Purchase("FashionShop", cart);
    ASSERT_TRUE(FramesUntil([&] { return buying.Done(); }));
  }
  void Restart() {
    GameManager::Instance()->RestartGame();
    ASSERT_TRUE(Reach(GameStateTag::INIT));
    ASSERT_TRUE(ReachHome());
  }
  /// Gives the player a finished tutorial, a full daily chest, and money.
  void GrowUp() {
    player().currencies = {{"GC", 5000}, {"GS", 5000}};
    player().SetReadOnlyData("TutorialStep", "DONE");
    localWorld->backend.Grant(player(), "Ticket_499");
    Restart();
    ASSERT_TRUE(FramesUntil([&] { return !ChestsOf(localWorld->backend, player(), ChestType::Daily).empty(); }));
    player().statistics[DAILY_KILLS_COUNTER_KEY] = 25;
  }

  int playerEvents = 0;
};
}  // namespace

TEST_F(EventsTest, ReachTheOwnerWhole) {
  ExpectLog("");  // any warning may come: on a busy machine, late answers reach the client between two starts
  LogWarning("--- the events begin");  // at least one has to come
  Files().data.Delete("sent");
  localWorld->backend.hasBeginners = true;
  MainMenuManager::ClearLoadingProgress();
  client.canvases.SetScreen({1600, 900});
  auto change = [](const char* before, const char* now) {
    return fmt::format("ID gameStateChanged {{\"oldState\":\"{}\",\"newState\":\"{}\"}}\n", before, now);
  };
  const std::string login = change("AUTHENTICATION", "CLIENT_GAMEDATA_RETRIEVAL"),
                    loading = change("CLIENT_GAMEDATA_RETRIEVAL", "SYSTEM_AVAILABILITY_CHECK") +
                              change("SYSTEM_AVAILABILITY_CHECK", "CONTENT_UPDATE") +
                              change("CONTENT_UPDATE", "LOAD_GAME_ASSETS") + change("LOAD_GAME_ASSETS", "IN_MENU");
  auto transaction = [](const char* shop, const char* product, int cents, int gems, int gold,
                        std::initializer_list<std::pair<const char*, const char*>> items) {
    std::string real = cents ? fmt::format(R"("realCurrency":{{"type":"EUR","amount":{}}},)", cents) : "", received;
    for (auto& [name, type] : items)
      received += fmt::format(R"({}{{"itemName":"{}","itemType":"{}","amount":1}})", received.empty() ? "" : ",", name, type);
    return fmt::format(
        R"(ID transaction {{"transactionName":"{0}_transaction","transactionType":"purchase","productId":"{1}","storeId":"{0}",)"
        R"("productsSpent":{{{2}"virtualCurrencies":[{{"name":"Gems","type":"premium grind","amount":{3}}},)"
        R"({{"name":"Gold","type":"grind","amount":{4}}}]}},"productsReceived":[{5}]}})"
        "\n",
        shop, product, real, gems, gold, received);
  };
  auto taps = [this](const char* script) { return [=, this] { Play(script); }; };
  struct Event {
    const char* name;
    std::function<void()> happens;
    std::string sent;
  } events[] = {
      {"somebody new has chosen a monster",
       [&] {
         Start();
         Play("until StartButton 20 Bubble\n tap StartButton\n tap Accept\n until CharacterCreationScreen 20 Bubble");
       },
       login + loading +
           "ID firstInteraction {}\nID tutorialStart {\"tutorialId\":\"Tutorial\"}\n"
           "ID tutorialStep {\"timeSpentInSeconds\":?,\"step\":0,\"stepName\":\"CHOOSE_STARTER\"}\nstart\n"},
      {"the game starts again", [&] { GrowUp(); }, login + loading},
      {"a start takes long",
       [&] {
         localWorld->backend.faults.Add({.call = "GetPlayerCombinedInfo", .delay = 7});
         Restart();
       },
       login + "ID loadingStuck {\"loadingProgress\":0.42857143,\"loadingMilestone\":\"MENU_SCENE\"}\n" + loading},
      {"the daily chest was opened", taps("pause 2\ntap Daily\nwait ChestOpenWindow 9\nuntil BattleButton 60 ChestOpenWindow"),
       "nonTutorialKoBox {}\n"},
      {"an advertisement was watched",
       taps("pause 2\ntap AdSlot\npause 1\ntap Watch\nwait ChestOpenWindow 9\nuntil BattleButton 60 ChestOpenWindow"),
       R"(ID adImpression {"adCompletionStatus":"completed","placementId":"Default","placementName":"Default",)"
       R"("placementType":"rewarded"})"
       "\nadClick {}\nadRevenue {\"amount\":0.0015,\"currency\":\"USD\"}\nadView {}\n"},
      {"a pack was fetched that had been paid for",
       taps("tap Gems\nwait MonsterMallScreen 10\npause 2\ntap OffersTabLabelWay\npause 2\ntap mall_starter_pack\npause 5\n"
            "until mall_chestsWay 60 ChestOpenWindow"),
       transaction("MonsterMall", "mall_starter_pack", 499, 0, 0,
                   {{"Bundle_10", ""}, {"Bundle_5", ""}, {"Chest_32", ""}, {"Bundle_7", ""}})},
      {"gems were bought", taps("tap mall_resourcesWay\npause 2\ntap Bundle_9\npause 5"),
       "ID purchase {\"isoCurrencyCode\":\"EUR\",\"localizedPrice\":\"1.99\"}\n" +
           transaction("MonsterMall", "Bundle_9", 199, 0, 0, {{"Bundle_9", "GEMS_FIXED"}}) +
           "purchase {\"revenue\":1.99,\"currency\":\"EUR\"}\n"},
      {"an egg was bought",
       taps("tap mall_chestsWay\npause 2\ntap mall_chests_and_eggs/Egg_6\npause 2\ntap ShopConfirmationPopup/Buy\npause 3"),
       transaction("MonsterMall", "Egg_6", 0, 60, 0, {{"Egg_6", "Egg_FIXED"}})},
      {"it has hatched",
       taps("tap BattleScreenNavButton\nwait EggSlot 5\npause 2\ntap EggSlot\npause 1\ntap Now\nwait EggHatchWindow 9\n"
            "until BattleButton 60 EggHatchWindow"),
       "nonTutorialEgg {}\n"},
      {"shoes were bought", [&] { BuyShoes(); }, transaction("FashionShop", "", 0, 0, 300, {{"f_shoes_sky", ""}})},
      {"the account has an address now",
       [&] {
         Task<OnlineOutcome> saving = The<IAccount>().Register("kim@example.com", "secret7");
         EXPECT_TRUE(FramesUntil([&] { return saving.Done(); }));
       },
       "ID completedRegistration {}\ncompleteRegistration {}\n"},
      {"an advertisement has brought the player",
       [&] {
         The<IAttribution>().changed({"1", "Net", "Group", "Spring", "Film", "Label", "Tracker", "Token", "CPI", 0.5, "EUR"});
       },
       R"(ID acquisitionSource {"acquisitionChannel":"Net","acquisitionCampaignId":"Spring","acquisitionCreativeId":"Film",)"
       R"("acquisitionCampaignName":"Spring","acquisitionCostCurrency":"EUR","acquisitionNetwork":"Net",)"
       R"("acquisitionCampaignType":"CPI","acquisitionCost":0.5})"
       "\n"},
      {"the line is lost",
       [&] { GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::SOCIAL_UNKNOWN); },
       "ID disconnection {\"errorCode\":\"SOCIAL_UNKNOWN\",\"gameState\":\"Menu\"}\n"},
  };
  CountPlayerEvents();
  for (Event& event : events) {
    SCOPED_TRACE(event.name);
    event.happens();
    EXPECT_EQ(Sent(), event.sent);
  }
  EXPECT_EQ(playerEvents, 1) << "gems were bought once";
}
