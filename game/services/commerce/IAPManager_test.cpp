// Tests purchases with the real client of the backend and the stand-in for the phone's store. Each test lets something else fail.
#include "game/services/commerce/IAPManager.h"

#include "engine/device/Alert.h"
#include "engine/device/Device.h"
#include "engine/device/Prefs.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "game/backend/PlayfabService.h"
#include "game/base/GameConfig.h"
#include "game/data/TestGameData.h"
#include "game/services/device/FakePhoneStore.h"
#include "localworld/TestWorld.h"

namespace {
struct StorePurchases : testing::Test {
  TestGameData data;
  TestWorld world;
  Owned<PlayfabService> online = Make<PlayfabService>();
  Owned<UserData> user = Make<UserData>();
  Owned<FakePhoneStore> store;
  Owned<IAPManager> purchases;
  int arrived = 0;
  std::string bystander;  // another player, who must not get anything

  StorePurchases() {
    Prefs().RemoveAll();
    GameConfig::BACKEND_ADDRESS = world->web.address();
    GameDataManager::Instance().LegacyCatalog = world->backend.title.catalog;
    online->Initialize();
    Start();
  }
  ~StorePurchases() override {
    GameConfig::Reset();
    WaitingAlerts().clear();
    Prefs().RemoveAll();
  }

  /// Starts the game again on the same device.
  void Start() {
    EXPECT_TRUE(Await(online->ClientAuthenticate()));
    user->PlayerId = online->PlayerInfo().PlayerId;
    purchases = {};
    store = Make<FakePhoneStore>();
    purchases = Make<IAPManager>();
    Injector injector("test");
    injector.BindAs<IPhoneStore>(store.Get());
    injector.BindAs<IOnlineService>(online.Get());
    injector.Bind(user);
    injector.Inject(*purchases);
    purchases->Arrived.Connect(*purchases, [this](auto) { arrived++; });
    purchases->Listen();
    purchases->Begin();
    Frames(4);
    if (user->PlayerId != bystander)
      MainLoop::Get().RunUntil([] { return Prefs().GetText("DeviceStorePaid", "[]") == "[]"; }, 30);
  }
  static void Frames(int count) {
    while (count--) MainLoop::Get().RunFrame(0.5);
  }
  int Gems() { return world->backend.players.Find(user->PlayerId)->currencies["GS"]; }
  /// Buys something, and answers the store's question for the player.
  IAPManagerResult Buy(FakePhoneStore::Mood mood, bool pays = true) {
    store->mood = mood;
    Task<IAPManagerResult> buying = purchases->PurchaseProduct("bundle_9", user.Get());
    Frames(1);
    WaitingAlerts().at(0).answer.Set(pays ? 0 : 1);
    WaitingAlerts().clear();
    return Await(buying);
  }
};
using Mood = FakePhoneStore::Mood;
}  // namespace

TEST_F(StorePurchases, GrantOnceWhateverHappens) {
  struct Case {
    const char* what;
    Mood mood = Mood::Well;
    LocalFault fault = {};
    int paid = 1;  // how often the player has paid
  };
  LocalFault lost{.call = "ValidateGooglePlayPurchase", .ending = "cut"};
  LocalFault down{.call = "ValidateGooglePlayPurchase", .times = 0, .status = 503};
  ExpectLog("ValidateGooglePlayPurchase");
  ExpectLog("isn't granted yet");
  for (const Case& c :
       {Case{"all is well"}, Case{"the player cancels", Mood::Well, {}, 0}, Case{"the store declines", Mood::Declines, {}, 0},
        Case{"the store tells it twice", Mood::TellsTwice}, Case{"the store tells it late", Mood::TellsLate},
        Case{"the game ends before the store tells", Mood::TellsNextTime}, Case{"the backend's answer is lost", Mood::Well, lost},
        Case{"the request arrives twice", Mood::Well, {.call = "ValidateGooglePlayPurchase", .twice = true}},
        Case{"the backend can't be reached", Mood::Well, down}}) {
    SCOPED_TRACE(c.what);
    int before = Gems();
    arrived = 0;
    if (!c.fault.call.empty()) world->backend.faults.Add(c.fault);
    purchases->secondsToPay = c.mood == Mood::TellsLate || c.mood == Mood::TellsNextTime ? 10 : 1e9;
    int told = Buy(c.mood, c.what != std::string("the player cancels")).Success;
    world->backend.faults.Clear();
    Start();
    Start();
    EXPECT_EQ(Gems() - before, 100 * c.paid);
    EXPECT_EQ(told + arrived, c.paid) << "at once or when it comes, but always and only once";
  }
}

TEST_F(StorePurchases, ReachTheAccountThatPaid) {
  std::string ownDevice = DeviceId();
  int before = Gems();
  purchases->secondsToPay = 5;
  EXPECT_FALSE(Buy(Mood::TellsNextTime).Success);
  SetDeviceId("somebody else's");
  EXPECT_TRUE(Await(online->ClientAuthenticate()));
  bystander = online->PlayerInfo().PlayerId;
  Start();
  EXPECT_EQ(arrived, 0);
  SetDeviceId(ownDevice);
  Start();
  EXPECT_EQ(Gems() - before, 100);
}
