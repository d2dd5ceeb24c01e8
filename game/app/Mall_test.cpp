// Tests purchases in the whole client while the game ends or something fails.
#include "engine/device/Device.h"
#include "game/app/ClientTest.h"
#include "game/contracts/IMonsterMallService.h"
#include "game/data/ShopElements.h"
#include "game/services/device/FakePhoneStore.h"
#include "game/ui/common/counters/UICurrencyCounter.h"
#include "game/ui/profile/UserAccountPopup/Account.h"
#include "game/ui/shop/goods/UIRegistrationOffer.h"

namespace {
struct MallTest : ClientTest {
  bool ReachHome() {
    MainMenuManager::ClearLoadingProgress();
    return FramesUntil([this] { return MainMenuManager::DataRetrieved && client.world.Named("HomeScreen"); });
  }
  IMonsterMallService& mall() { return *client.world.First<SceneContext>()->injector().Get<IMonsterMallService>(); }
  UserData& user() { return *ProjectContext::Instance().injector().Get<UserData>(); }
  LocalPlayer& player() { return *localWorld->backend.players.Find(user().PlayerId); }
  Task<ShopServicePurchaseResult> Buy(bool isGems) {
    return isGems ? mall().BuyGemsFixedBundleAsync("Bundle_9", {})
                  : mall().BuyRealMoneyItemAsync({{"UID", "mall_starter_pack"}}, 499, {});
  }
  static void SetStoreMood(const char* mood) {
    ReadJson(Json(mood), dynamic_cast<FakePhoneStore&>(*ProjectContext::Instance().injector().Get<IPhoneStore>()).mood)
        .ThrowIfAny();
  }
  size_t Count(const std::string& itemId) {
    return size_t(std::ranges::count(player().inventory, itemId, &ItemInstanceData::ItemId));
  }
  static long PortraitsStored() {
    return std::ranges::count_if(LoggedLines(), [](const std::string& line) { return line.find(" COMPLETE") != line.npos; });
  }
  /// Ends the game in the middle of whatever it does.
  void End() {
    for (Object* root : client.world.SceneRoots()) client.world.Destroy(root);
    client.world.Frame(0);
    Quit();
    FindLocalWorld();
  }
  void Pay() {
    ASSERT_TRUE(FramesUntil([] { return !WaitingAlerts().empty(); }));
    EXPECT_EQ(WaitingAlerts()[0].title, "Store");
    Completion<int> answer = WaitingAlerts()[0].answer;
    WaitingAlerts().clear();
    answer.Set(0);
  }
};
}  // namespace

TEST_F(MallTest, LONG_HandsOutOnceWhatWasPaidOnce) {
  struct Case {
    const char* what;
    int frames;  // between the payment and the game's end
    bool hasLine = true, isAnswered = true, hasBackend = true;
    const char* store = "Well";
  };
  std::string own = DeviceId();
  for (const char* echo : {"there is no connection to the social server", "ERROR_GameManagerState: OnEnter: NETWORK_ERROR",
                           "Backend request ValidateGooglePlayPurchase", "The social server leaves a request unanswered",
                           "Disconnected from social server"})
    ExpectLog(echo);
  for (const Case& c : {Case{"the game ends at once", 1}, Case{"a little later", 2}, Case{"when all is done", 40},
                        Case{"the line to the mall breaks while the store asks", 40, false},
                        Case{"the mall doesn't answer", 350, true, false}, Case{"the backend is down", 40, true, true, false},
                        Case{"the store tells it with the next start", 40, true, true, true, "TellsNextTime"},
                        Case{"the store tells it twice", 40, true, true, true, "TellsTwice"}})
    for (bool isGems : {true, false}) {
      SCOPED_TRACE(std::string(c.what) + (isGems ? ", buying gems" : ", buying a pack"));
      SetDeviceId(own + c.what + (isGems ? "gems" : "pack"));  // a new player
      auto portraits = PortraitsStored();
      Start();
      ASSERT_TRUE(ReachHome());
      Task<std::shared_ptr<Shop>> opened = mall().GetShop();
      ASSERT_TRUE(FramesUntil([&] { return opened.Done(); }));
      EXPECT_TRUE(FramesUntil([&] { return PortraitsStored() > portraits; }));
      EXPECT_TRUE(FramesUntil([] { return ProjectContext::Instance().injector().Get<IPhoneStore>()->IsInitialized(); }));
      SetStoreMood(c.store);
      Task<ShopServicePurchaseResult> buying = Buy(isGems);
      if (!c.hasLine) ProjectContext::Instance().injector().Get<SocialClientService>()->Disconnect();
      if (!c.isAnswered) localWorld->social.unanswered = SocialServer::PlayerRequestTypes::Purchase;
      if (!c.hasBackend) localWorld->backend.faults.Add({.call = "ValidateGooglePlayPurchase", .times = 0, .status = 503});
      Pay();
      FramesUntil([] { return false; }, c.frames);
      localWorld->social.unanswered.reset();
      localWorld->backend.faults.Clear();
      EXPECT_EQ(WaitingAlerts().size(), c.isAnswered || isGems ? 0u : 1u) << "the game wants to begin anew";
      WaitingAlerts().clear();
      for (int start : {1, 2}) {
        End();
        Start();
        ASSERT_TRUE(ReachHome()) << start;
        FramesUntil([&] { return !player().receipts.empty(); }, 100);
        FramesUntil([] { return false; }, 20);
      }
      if (!isGems && player().bought.empty()) {  // the player has paid, but must press the item again
        Task<ShopServicePurchaseResult> again = Buy(false);
        EXPECT_TRUE(FramesUntil([&] { return again.Done(); }, 100));
        EXPECT_TRUE(WaitingAlerts().empty()) << "nobody pays twice";
      }
      EXPECT_EQ(player().receipts.size(), 1u);
      EXPECT_EQ(player().bought.size(), isGems ? 0u : 1u);
      EXPECT_EQ(Count("Ticket_499"), 0u);
      EXPECT_EQ(Count("Bundle_9"), isGems ? 1u : 0u);
      EXPECT_EQ(Count("Bundle_10"), isGems ? 0u : 1u);
      EXPECT_TRUE(FramesUntil([&] { return user().Gems() == player().currencies["GS"]; }, 100))
          << "once the pack's chest is open";
      End();
    }
  SetDeviceId(own);
}

/// The mall fetches new goods at midnight even if the player hasn't opened it.
TEST_F(MallTest, FreshGoodsComeWithMidnight) {
  DateTime midnight = *DateTime::Parse("2030-05-06T00:00:00Z");
  Clock().Set(midnight - TimeSpan::Seconds(40));
  Start();
  ASSERT_TRUE(ReachHome());
  Task<std::shared_ptr<Shop>> opened = mall().GetShop();
  ASSERT_TRUE(FramesUntil([&] { return opened.Done(); }));
  double soon = Time().real + 11;  // the mall fetches its goods at most every ten seconds
  ASSERT_TRUE(FramesUntil([&] { return Time().real > soon; }));
  std::shared_ptr<Shop> fresh;
  mall().ShopReceivedEvent.Connect(&*client.world.First<SceneContext>(), [&](std::shared_ptr<Shop> shop) { fresh = shop; });
  Clock().Set(midnight - TimeSpan::Seconds(1.5));
  ASSERT_TRUE(FramesUntil([&] {
    Clock().Advance(TimeSpan::Seconds(0.05));
    return fresh != nullptr;
  }));
  auto today = std::ranges::find(fresh->Children, "mall_today", [](auto& section) { return section->Name; });
  EXPECT_GT(EndOf(*(*today)->Children[0]), midnight) << "not once more what has just gone";
  Clock().Reset();
}

TEST_F(MallTest, AnAddressThatWasGivenElsewhereBringsItsGemsLater) {
  Start();
  ASSERT_TRUE(ReachHome());
  localWorld->backend.faults.Add({.call = "AddUsernamePassword", .ending = "silent"});
  client.world.First<SceneContext>()->injector().Get<IAccount>()->Register("kim@example.com", "secret7").Forget();
  ASSERT_TRUE(FramesUntil([this] { return !player().email.empty(); }));  // the program ends before the answer comes
  End();
  Start();
  ASSERT_TRUE(ReachHome());
  int gems = player().currencies["GS"];
  client.world.Named("Gems")->Get<Button>()->click();
  ASSERT_TRUE(FramesUntil([this] { return client.world.First<UIRegistrationOffer>(); }));
  client.world.First<UIRegistrationOffer>()->OnPointerClick({});
  EXPECT_TRUE(FramesUntil([&] { return player().currencies["GS"] == gems + 100; }));
  End();
}

/// If the first answer is lost, the player tries again, and must still get the gems only once.
TEST_F(MallTest, AnAddressBringsItsGemsOnce) {
  std::string own = DeviceId();
  for (const bool isLost : {false, true}) {
    SetDeviceId(own + (isLost ? "lost" : ""));
    Start();
    ASSERT_TRUE(ReachHome());
    client.world.Named("Gems")->Get<Button>()->click();
    ASSERT_TRUE(FramesUntil([this] { return client.world.First<UIRegistrationOffer>(); }));
    UIRegistrationOffer& offer = *client.world.First<UIRegistrationOffer>();
    UserData& user = *ProjectContext::Instance().injector().Get<UserData>();
    int gems = user.Gems();
    Injector& menu = client.world.First<SceneContext>()->injector();
    FramesUntil([] { return false; }, 60);                  // waits until earlier rewards have reached their counters
    menu.Get<IRegistration>()->OnUserAccountClosedEvent();  // the player closes the popup before the answer comes
    if (isLost) {
      ExpectLog("Network error claiming register reward");
      localWorld->backend.faults.Add({.call = "ExecuteCloudScript", .change = [](auto&, std::string body) {
                                        body[body.find("success")] = 'x';
                                        return body;
                                      }});
    }
    menu.Get<IAccount>()->Register(isLost ? "ash@example.com" : "robin@example.com", "secret7").Forget();
    if (isLost) {  // the first answer is lost, so the player tries again
      auto isToldSo = [](const std::string& line) { return line.find("claiming register reward") != line.npos; };
      ASSERT_TRUE(FramesUntil([&] { return std::ranges::any_of(LoggedLines(), isToldSo); }));
      ASSERT_TRUE(FramesUntil([&] { return offer.state() == UIElement::State::ForSale; }));
      offer.OnPointerClick({});
    }
    ASSERT_TRUE(FramesUntil([&] { return offer.state() == UIElement::State::Claimed; }));
    Label& counter = *client.world.Named("Gems")->Find("Amount")->Get<Label>();
    EXPECT_TRUE(FramesUntil([&] { return counter.text() == UICurrencyCounter::Format(gems + 100); }, 100)) << counter.text();
    offer.OnPointerClick({});
    FramesUntil([] { return false; }, 20);
    EXPECT_EQ(user.Gems(), gems + 100);
    EXPECT_EQ(player().currencies["GS"], gems + 100);
    End();
  }
  SetDeviceId(own);
}
