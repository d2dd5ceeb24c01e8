// Tests what the game sends to analytics and other services.
#include "engine/device/Files.h"
#include "engine/device/Prefs.h"
#include "engine/testing/Testing.h"
#include "game/services/device/FakeAnalytics.h"
#include "game/services/device/FakeAttribution.h"
#include "game/services/telemetry/AnalyticsServiceHelper.h"
#include "game/services/telemetry/AttributionHelper.h"

namespace {
struct TelemetryTest : testing::Test {
  FakeAnalytics analytics;
  FakeAttribution attribution;
  UserData player;
  Injector injector{"test"};
  Owned<AnalyticsServiceHelper> counting = Make<AnalyticsServiceHelper>();
  Owned<AttributionHelper> attributing = Make<AttributionHelper>();

  TelemetryTest() {
    Prefs().RemoveAll();
    Files().data.Delete("sent");
    Clock().Set(*DateTime::Parse("2026-05-01T12:00:00Z"));
    injector.BindAs<IAnalytics>(&analytics);
    injector.BindAs<IAttribution>(&attribution);
    injector.Bind(&player);
    injector.Inject(*counting);
    injector.Inject(*attributing);
    player.tutorialStep = TutorialStep::DONE;
    attributing->StartAttribution();
  }
  ~TelemetryTest() override { Clock().Reset(); }
  /// Gives the new lines since the last call, without their dates.
  static std::string Sent(const std::string& service) {
    std::string file = "sent/" + service + ".txt", text, all = Files().data.Has(file) ? Files().data.Read(file) : "";
    for (std::string_view line : Split(all, '\n'))
      if (size_t blank = line.find(' '); blank != line.npos) text += std::string(line.substr(blank + 1)) + "\n";
    Files().data.Delete(file);
    return text;
  }
};
}  // namespace

TEST_F(TelemetryTest, EachPlayerIsCountedOnceAndUnderTheRightName) {
  for (const char* id : {"ann", "ann", "ben"}) {
    counting->Initialize(id).Forget();
    AnalyticsEvents().Registration();
  }
  EXPECT_EQ(Sent("analytics"), "ann completedRegistration {}\nann completedRegistration {}\nben completedRegistration {}\n");
  counting.Reset();
  AnalyticsEvents().Registration();
  EXPECT_EQ(Sent("analytics"), "") << "a restart brings a new one";
}

TEST_F(TelemetryTest, PurchasesTellWhatWasPaidAndWhatCame) {
  counting->Initialize("ann").Forget();
  AnalyticsEvents().ShopPurchase({.ProductId = "offer",
                                  .ShopId = "MonsterMall",
                                  .Products = {{"Chest", "Chest_1", "GS"}},
                                  .GemsPrice = 30,
                                  .RmPrice = 4.99,
                                  .RmPriceIsoCurrencyCode = "EUR"});
  EXPECT_EQ(Sent("analytics"),
            R"(ann transaction {"transactionName":"MonsterMall_transaction","transactionType":"purchase","productId":"offer",)"
            R"("storeId":"MonsterMall","productsSpent":{"realCurrency":{"type":"EUR","amount":499},"virtualCurrencies":)"
            R"([{"name":"Gems","type":"premium grind","amount":30},{"name":"Gold","type":"grind","amount":0}]},)"
            R"("productsReceived":[{"itemName":"Chest_1","itemType":"Chest","amount":1}]})"
            "\n");
  ShopPurchaseEventArgs empty;
  empty.RmPrice = 120;
  empty.RmPriceIsoCurrencyCode = "JPY";
  AnalyticsEvents().ShopPurchase(empty);
  std::string sent = Sent("analytics");
  EXPECT_NE(sent.find(R"({"type":"JPY","amount":120})"), sent.npos) << sent;
  EXPECT_NE(sent.find(R"("productsReceived":[])"), sent.npos) << sent;
}

TEST_F(TelemetryTest, AttributionHearsOfBattlesOnlyAfterTheTutorial) {
  Sent("attribution");
  auto play = [] {
    AnalyticsEvents().BattleFinished(false);
    AnalyticsEvents().EggOpened();
    AnalyticsEvents().ChestOpened("daily");
    AnalyticsEvents().ChestOpened("Battle");
  };
  play();
  EXPECT_EQ(Sent("attribution"), "nonTutorialBattle {\"won\":\"False\"}\nnonTutorialEgg {}\nnonTutorialKoBox {}\n");
  player.tutorialStep = TutorialStep::BATTLE_ATTACK;
  play();
  AnalyticsEvents().RealMoneyPurchase("EUR", "4.99", "bundle");
  AnalyticsEvents().PaidRewardedAd({1'500'000, "USD"});
  EXPECT_EQ(Sent("attribution"),
            "purchase {\"revenue\":4.99,\"currency\":\"EUR\"}\nadRevenue {\"amount\":1.5,\"currency\":\"USD\"}\n");
}

TEST_F(TelemetryTest, WhoOptsOutIsCountedByNobody) {
  counting->Initialize("ann").Forget();
  OptOutOfAnalytics();
  EXPECT_TRUE(HasOptedOutOfAnalytics());
  Sent("attribution");
  AnalyticsEvents().Registration();
  EXPECT_EQ(Sent("analytics") + Sent("attribution"), "");
  FakeAnalytics().Record("tutorialCompleted", Json::Object());  // still writes nothing after another start
  FakeAttribution().Start("");
  EXPECT_EQ(Sent("analytics") + Sent("attribution"), "");
}
