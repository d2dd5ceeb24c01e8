// Two players buy things on one phone, while everything may fail. At the end both must have exactly what they have paid for.
#include "engine/device/Alert.h"
#include "engine/device/Device.h"
#include "engine/device/Prefs.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "game/backend/PlayfabService.h"
#include "game/base/GameEvents.h"
#include "game/data/GameDataLookups.h"
#include "game/data/TestBelongings.h"
#include "game/data/TestGameData.h"
#include "game/services/TestTime.h"
#include "game/services/commerce/MonsterMallService.h"
#include "game/services/device/FakePhoneStore.h"
#include "localworld/TestWorld.h"
#include "localworld/social/LocalShop.h"

namespace {
enum class Fate { Well, Lost, AnswerLost, Silent };

/// Carries purchases to the local mall, or loses them. The test counts what was paid.
struct MallLine : Owner, ISocialClientService {
  TestWorld* world = nullptr;
  Ref<UserData> user;
  Fate fate = Fate::Well;
  bool isOpen = true;
  std::map<std::string, std::map<std::string, int>> spent;  // by the player and the currency

  Task<PurchaseShopItemResponse> PurchaseShopItemAsync(std::string wanted) override {
    LocalPlayer& player = *(*world)->backend.players.Find(user->PlayerId);
    std::optional<PurchaseResultData> bought;
    if (isOpen && fate != Fate::Lost) bought = SellTo((*world)->backend, player, wanted);
    if (bought)
      for (auto& [currency, amount] : bought->currencySpent) spent[player.id][currency] += amount;
    co_await RealSeconds(0.1);
    co_await RealSeconds(fate == Fate::Silent ? 15 : 0);
    if (fate == Fate::Silent) isOpen = false;  // the client has closed the connection
    if (fate != Fate::Well || !isOpen) throw std::runtime_error("the line is cut");
    co_return PurchaseShopItemResponse{bought.has_value(), bought.value_or(PurchaseResultData())};
  }
  Task<ShopResponse> RequestShopAsync() override {
    auto shop = std::make_shared<Shop>(ShopFor(*(*world)->backend.players.Find(user->PlayerId)));
    return DoneTask(ShopResponse{true, shop});
  }
  void Disconnect() override { isOpen = false; }

  // The tests don't use these.
  int ConnectedFriendsCount() const override { return 0; }
  int PendingFriendRequestsCount() const override { return 0; }
  Task<bool> Connect(std::string, std::string) override { return DoneTask(true); }
  Task<bool> AcceptChallengeAsync(std::string) override { return DoneTask(false); }
  Task<bool> CancelChallengeAsync(std::string) override { return DoneTask(false); }
  Task<bool> DeclineChallengeAsync(std::string) override { return DoneTask(false); }
  Task<std::optional<Invitation>> SendChallengeRequestAsync(std::string) override {
    return DoneTask(std::optional<Invitation>());
  }
  Task<AddFriendErrorCode> SendFriendshipRequestAsync(std::string, std::string) override {
    return DoneTask(AddFriendErrorCode());
  }
  Task<> AcceptFriendRequestAsync(std::string) override { return DoneTask(); }
  Task<> SendUnfriendRequestAsync(std::string) override { return DoneTask(); }
  Task<> GetFriendListAsync() override { return DoneTask(); }
  std::optional<Friend> GetFriend(const std::string&) const override { return {}; }
  std::vector<Friend> GetFriends() const override { return {}; }
  Task<> NotifyInBattleAsync(std::string) override { return DoneTask(); }
  Task<> NotifyInMenuAsync() override { return DoneTask(); }
  Task<> RefreshPlayerDataAsync() override { return DoneTask(); }
  Task<DisplayNameErrorCodes> ChangeDisplayNameAsync(std::string) override { return DoneTask(DisplayNameErrorCodes()); }
  Task<bool> ChangeAvatarAsync(std::string) override { return DoneTask(false); }
  Task<> ChangeSkinAsync(std::string) override { return DoneTask(); }
  Task<DateTime> RequestUtcServerTime() override { return DoneTask(Clock().Now()); }
};

struct NoEffects : Owner, IRewardEventQueue {
  void SetRewardEventListener(Ref<IRewardQueueListener>) override {}
  void ProcessPendingPlayerDataEvents() override {}
  void PushEvent(PlayerDataChangedEvent) override {}
  int Pending(PlayerDataChangedEvent::DataType) const override { return 0; }
  void RegisterProcessor(PlayerDataChangedEvent::DataType, Ref<IRewardFxProcessor>) override {}
  void UnregisterProcessor(PlayerDataChangedEvent::DataType) override {}
};

struct MallBooks : testing::Test {
  TestGameData data;
  TestWorld world;
  Random random{7};
  Owned<PlayfabService> online = Make<PlayfabService>();
  Owned<UserData> user = Make<UserData>();
  Owned<UserDataParseService> parser = Make<UserDataParseService>();
  Owned<PossessionsRenewal> renewal = Make<PossessionsRenewal>();
  TestTime servers;
  Owned<MallLine> line = Make<MallLine>();
  Owned<NoEffects> effects = Make<NoEffects>();
  Owned<FakePhoneStore> store;
  Owned<IAPManager> purchases;
  Owned<MonsterMallService> mall;
  std::string device = DeviceId();
  std::map<std::string, int> paid;          // the number of orders by player
  int unanswered = 0, lost = 0, twice = 0;  // how many of a hundred requests to the backend fail in this way

  MallBooks() {
    Prefs().RemoveAll();
    GameDataManager::Instance().LegacyCatalog = world->backend.title.catalog;
    AnswerHttp([this](HttpRequest request) { return Answer(std::move(request)); });
    online->Initialize();
    line->world = &world;
    line->user = user.Get();
  }
  ~MallBooks() override {
    mall = {};
    purchases = {};
    AnswerHttp({});
    WaitingAlerts().clear();
    SetDeviceId(device);
    Prefs().RemoveAll();
  }

  Task<HttpAnswer> Answer(HttpRequest request) {
    HttpAnswer none;
    none.failure = HttpFailure::NoConnection;
    int fate = random.Whole(0, 99);
    co_await RealSeconds(0.05);
    if (fate < lost) co_return none;
    size_t path = request.url.find('/', request.url.find("://") + 3);
    ServerRequest asked{"POST", request.url.substr(path), request.headers, request.body};
    if (fate > 99 - twice) co_await world->web.Answer(asked);
    ServerReply reply = co_await world->web.Answer(std::move(asked));
    if (fate < lost + unanswered) co_return none;
    HttpAnswer answer;
    answer.status = reply.status;
    answer.headers = std::move(reply.headers);
    answer.body = std::move(reply.body);
    co_return answer;
  }

  /// Starts the whole program, or only its menu.
  void Start(bool isNewProgram) {
    mall = {};
    if (isNewProgram) {
      purchases = {};
      store = {};
      WaitingAlerts().clear();
    }
    line->isOpen = true;
    line->fate = Fate::Well;
    isTold = true;
    if (!store) store = Make<FakePhoneStore>();
    bool isNew = !purchases;
    if (isNew) purchases = Make<IAPManager>();
    mall = Make<MonsterMallService>();
    while (!Await(online->ClientAuthenticate())) {}
    user->BecomePlayer(online->PlayerInfo().PlayerId);
    user->tutorialStep = TutorialStep::DONE;
    Injector injector("test");
    injector.BindAs<IPhoneStore>(store.Get());
    injector.BindAs<IOnlineService>(online.Get());
    injector.BindAs<ISocialClientService>(line.Get());
    injector.BindAs<IRewardEventQueue>(effects.Get());
    injector.Bind(user);
    injector.Bind(purchases);
    injector.Bind(parser);
    injector.Bind(renewal);
    injector.BindAs<IRemoteTimeService>(&servers);
    injector.Inject(*renewal);
    injector.Inject(*purchases);
    injector.Inject(*mall);
    while (!Load(*user)) {}
    if (isNew) purchases->Listen();
    purchases->secondsToPay = 30;
    mall->Initialize().Forget();
    Pass(0.2);
  }
  void Pass(double seconds) {
    for (double end = Time().real + seconds; Time().real < end;) {
      MainLoop::Get().RunFrame(0.1);
      for (WaitingAlert& alert : std::exchange(WaitingAlerts(), {})) {
        bool agrees = random.Whole(0, 3) > 0;
        paid[user->PlayerId] += agrees && store->mood != FakePhoneStore::Mood::Declines;
        alert.answer.Set(agrees ? 0 : 1);
        MainLoop::Get().RunFinished();  // the store has taken the money, even if the game ends now
      }
    }
  }
  bool Load(UserData& into) {
    GetPlayerCombinedInfoRequestParams wanted;
    wanted.GetUserInventory = wanted.GetUserVirtualCurrency = wanted.GetUserReadOnlyData = true;
    OnlineAnswer<GetPlayerCombinedInfoResultData> known = Await(online->GetPlayerCombinedInfo(user->PlayerId, wanted));
    if (known) parser->Parse(into, known.result);
    return bool(known);
  }
  /// Buys something that the mall showed when it was last fetched.
  void BuySomething() {
    Task<std::shared_ptr<Shop>> asked = mall->GetShop();
    if (!asked.Done()) return Pass(5);
    std::vector<std::shared_ptr<Element>> goods;
    for (auto& section : asked.Get()->Children)
      for (auto& shelf : section->Children) goods.insert(goods.end(), shelf->Children.begin(), shelf->Children.end());
    store->mood = FakePhoneStore::Mood(random.Whole(0, 4));
    line->fate = random.Whole(0, 2) ? Fate::Well : Fate(random.Whole(1, 3));
    isTold = isTold && line->fate == Fate::Well;
    Buy(*goods.at(size_t(random.Whole(0, int(goods.size()) - 1)))).Forget();
    Pass(random.Float(0, 1) < 0.5f ? random.Float(0, 5) : 60);
  }
  Task<ShopServicePurchaseResult> Buy(const Element& sold) {
    if (auto* offer = dynamic_cast<const Offer*>(&sold)) {
      if (offer->Currency == "RM") return mall->BuyRealMoneyItemAsync({{"UID", offer->UID}}, int(offer->Price), {});
      return mall->BuyItemAsync({{"UID", offer->UID}}, {});
    }
    auto& item = dynamic_cast<const ShopItem&>(sold);
    if (item.ItemType == "GEMS_FIXED") return mall->BuyGemsFixedBundleAsync(item.ItemId, {});
    if (item.ItemType.ends_with("_FIXED")) return mall->BuyItemAsync({{"Fixed_ItemID", item.ItemId}}, {});
    return mall->BuyItemAsync({{"UID", item.UID}}, {});
  }
  /// Compares the client's sums with the truth. This isn't possible if an answer was lost since the last start.
  void ExpectTheTruth(int step) {
    if (!isTold || !line->isOpen) return;
    UserData truth;
    if (!Load(truth)) return;  // a session only lasts for a day, so it may have ended
    EXPECT_EQ(Belongings(*user), Belongings(truth)) << "step " << step;
    seen++;
  }
  LocalPlayer& Me() { return *world->backend.players.Find(user->PlayerId); }
  void ExpectBalance(int step) {
    LocalPlayer& me = Me();
    SCOPED_TRACE("step " + std::to_string(step) + ", player " + me.id);
    EXPECT_EQ(me.receipts.size(), size_t(paid[me.id])) << "each order is redeemed, once";
    std::map<std::string, int> owed{{"GC", 1000}, {"GS", 50}, {"RS", 0}};
    size_t tickets = 0;
    for (const ItemInstanceData& item : me.inventory) {
      tickets += item.ItemClass == "Ticket";
      if (const ItemDefinition* def = InCatalog(item.ItemId); def && def->Bundle)
        for (auto& [currency, amount] : def->Bundle->BundledVirtualCurrencies) owed[currency] += int(amount);
    }
    for (auto& [currency, amount] : line->spent[me.id]) owed[currency] -= amount;
    for (auto& [currency, amount] : owed) {
      EXPECT_EQ(me.currencies[currency], amount) << currency;
      EXPECT_EQ(user->Balance(currency), amount) << currency << " as the player sees it";
    }
    EXPECT_EQ(user->Tickets.size(), tickets);
  }

  int seen = 0;        // how often the sums were compared
  bool isTold = true;  // whether all answers of the mall have arrived since the last start
};
}  // namespace

TEST_F(MallBooks, BalanceWhateverHappens) {
  ExpectLog("");
  const char* steps = std::getenv("STEPS");
  Start(true);
  for (int step = 0, last = steps ? std::atoi(steps) : 150; step < last && !HasFailure(); step++) {
    int what = random.Whole(0, 19);
    if (what < 12) BuySomething();
    if (what == 12) lost = random.Whole(0, 40), unanswered = random.Whole(0, 40), twice = random.Whole(0, 20);
    if (what == 13) lost = unanswered = twice = 0;
    if (what == 14) Clock().Set(Clock().Now() + TimeSpan::Hours(random.Whole(1, 30)));
    if (what == 15) SetDeviceId(device + (random.Whole(0, 1) ? "Ada" : "Ben"));
    if (what >= 15 || !line->isOpen) Start(what != 16);
    if (step % 25 != 24) continue;
    lost = unanswered = twice = 0;
    store->mood = FakePhoneStore::Mood::Well;
    Pass(200);  // waits for late answers
    ExpectTheTruth(step);
    if (!line->isOpen) Start(false);
    Start(true);
    Pass(120);
    ExpectBalance(step);
  }
  EXPECT_GT(seen, 0);
  Clock().Reset();
}

TEST_F(MallBooks, OnePurchaseIsPaidAfterTheOtherUnlessItIsCancelled) {
  ExpectLog("doesn't tell the player's teams");  // the test doesn't ask for the teams
  Start(true);
  Pass(1);  // waits until the store is ready
  Task<ShopServicePurchaseResult> first = mall->BuyGemsFixedBundleAsync("Bundle_9", {});
  try {
    Await(mall->BuyGemsFixedBundleAsync("Bundle_10", {}));
    FAIL() << "the first one still waits for an answer";
  } catch (const MonsterMallException& busy) {
    EXPECT_EQ(busy.LocalizableMessage, "mall_busy");
  }
  WaitingAlerts().at(0).answer.Set(1);
  try {
    Await(first);
    FAIL() << "the player has cancelled it";
  } catch (const MonsterMallException& cancelled) {
    EXPECT_EQ(cancelled.LocalizableMessage, "mall_cancelled");
  }
}

/// The backend has already told of the purchase, in the answer to another request.
TEST_F(MallBooks, WhatIsKnownAlreadyIsNotAddedAgain) {
  ExpectLog("doesn't tell the player's teams");
  for (const char* item : {"Egg_6", "Chest_30", "Bundle_4"}) {
    Start(true);
    Me().currencies["GS"] = 500;
    ASSERT_TRUE(Load(*user));
    Task<ShopServicePurchaseResult> buying = mall->BuyItemAsync({{"Fixed_ItemID", item}}, {});
    ASSERT_TRUE(Load(*user));
    EXPECT_FALSE(buying.Done());
    Await(buying);
    UserData truth;
    ASSERT_TRUE(Load(truth));
    EXPECT_EQ(Belongings(*user), Belongings(truth)) << item;
  }
}

/// Buying clothes tells the player's balances, which already contain the purchase.
TEST_F(MallBooks, WhatABalanceHoldsAlreadyIsNotCountedAgain) {
  ExpectLog("doesn't tell the player's teams");
  Start(true);
  Pass(5);
  auto frames = [](auto&& isDone) {
    for (int i = 0; !isDone() && i < 1000; i++) MainLoop::Get().RunFrame(0.01);
    ASSERT_TRUE(isDone());
  };
  auto expectTheTruth = [&](Task<ShopServicePurchaseResult> buying, int before) {
    frames([&] { return Me().currencies["GS"] != before; });
    EXPECT_FALSE(buying.Done());
    user->SetGems(Me().currencies["GS"]);
    Await(buying);
    Pass(5);
    EXPECT_EQ(user->Gems(), Me().currencies["GS"]);
  };
  Task<ShopServicePurchaseResult> paying = mall->BuyGemsFixedBundleAsync("Bundle_9", {});
  frames([] { return !WaitingAlerts().empty(); });
  WaitingAlerts().at(0).answer.Set(0);
  WaitingAlerts().clear();
  expectTheTruth(paying, 50);
  expectTheTruth(mall->BuyItemAsync({{"Fixed_ItemID", "Bundle_4"}}, {}), 150);
}
