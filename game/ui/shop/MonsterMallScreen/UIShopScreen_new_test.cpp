#include "game/ui/shop/MonsterMallScreen/UIShopScreen_new.h"

#include "engine/base/Text.h"
#include "engine/base/Threads.h"
#include "engine/device/Alert.h"
#include "engine/testing/Testing.h"
#include "engine/ui/driver/Driver.h"
#include "game/contracts/ISocialClientService.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/common/classes.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/shop/classes.h"

namespace {
struct MallScreen : testing::Test {
  Client client;
  std::unique_ptr<SampleMenu> menu;
  Ref<Object> mall;

  MallScreen() {
    SampleMenu::Prepare();
    RegisterCommonUi();
    RegisterShopClasses();
    menu = std::make_unique<SampleMenu>();
    mall = &menu->Show("MonsterMallScreen");
    Frames(20);
  }
  void Frames(int count) {
    while (count--) {
      WaitForWorkers();
      client.world.Frame(0.05);
    }
  }
  Object& Stalls() { return *mall->Find("Stalls"); }
  float Place() { return mall->Find("Strip")->Get<ScrollView>()->position().x; }
  void Receive(const std::string& children) {
    auto shop = std::make_shared<Shop>();
    ReadJson("{\"Children\":[" + children + "]}", *shop, ShopSerializerSettings()).ThrowIfAny();
    menu->injector().Get<IMonsterMallService>()->ShopReceivedEvent(shop);
    Frames(30);
  }
  std::string Play(const std::string& script) {
    Driver driver(client, ReadDriveScript(script, "script"));
    Task<> playing = driver.Run();
    while (!playing.Done()) Frames(1);
    return driver.Failure();
  }
};

std::string Node(const std::string& type, const std::string& members) {
  return R"({"$type":"ShopLibrary.ShopUIDescriptions.)" + type + R"(, Common",)" + members + "}";
}
std::string Section(const std::string& goods, const std::string& stall = "mall_gems") {
  return R"({"Name":"mall_today","Children":[)" +
         Node("Container", R"("Name":")" + stall + R"(","Rows":2,"Children":[)" + goods + "]") + "]}";
}
const std::string chest = Node("SmallItem", R"("ItemId":"Chest_30","ItemType":"BOX_FIXED","Currency":"GS","Price":60)");
}  // namespace

TEST_F(MallScreen, ShowsWhateverTheServerSends) {
  struct Case {
    const char* what;
    std::string shop;
    size_t sections;
    bool hasChest = true;
    const char* log = nullptr;
  };
  std::string twelve = Section(chest), stall = Section(chest);
  stall = stall.substr(stall.find('[') + 1, stall.rfind(']') - stall.find('[') - 1);
  for (int i = 0; i < 11; i++) twelve += "," + Section(chest);
  auto before = [](const std::string& type, const std::string& members) { return Section(Node(type, members) + "," + chest); };
  for (const Case& c :
       {Case{"nothing", "", 0, false}, Case{"one section", Section(chest), 1}, Case{"twelve", twelve, 12},
        Case{"an empty shelf", Section("") + "," + Section(chest), 2}, Case{"a stall without a section", stall, 1},
        Case{"goods without a stall", chest, 1}, Case{"a kind that nobody knows", before("Lottery", R"("Name":"odd")"), 1},
        Case{"a price without a ticket", before("Offer", R"("Name":"mall_packs","Currency":"RM","Price":123)"), 1, true,
             "RM ticket def not found in catalog for price: 123"},
        Case{"a picture that doesn't exist", before("SmallItem", R"("ItemId":"Bundle_4","ImageAsset":"nowhere","Price":1)"), 1},
        Case{"a skin that doesn't exist", before("BigItem", R"("ItemId":"MonsterSkin_none","Currency":"GS","Price":1)"), 1, true,
             "no familySkindef found for skin none"},
        Case{"candy for nobody", before("SmallItem", R"("ItemId":"Bundle_1","ItemType":"EXP","Currency":"GC","Price":1)"), 1}}) {
    SCOPED_TRACE(c.what);
    if (c.log) ExpectLog(c.log);
    Receive(c.shop);
    EXPECT_EQ(Stalls().childCount(), c.sections);
    EXPECT_EQ(mall->Find("Ways")->childCount(), c.sections);
    EXPECT_EQ(mall->Find("Chest_30") != nullptr, c.hasChest);
    EXPECT_FALSE(mall->Find("Loading")->IsActive());
  }
}

TEST_F(MallScreen, IsAsItWasWhenOneComesBack) {
  mall->Get<UIShopScreen_new>()->GoToMainDivision(2);
  Frames(30);
  float place = Place();
  Ref<Object> chests = Stalls().Child(2);
  EXPECT_GT(place, 0);
  menu->CloseAll().Forget();
  Frames(20);
  menu->popups().OpenPopup("MonsterMallScreen").Forget();
  Frames(30);
  EXPECT_TRUE(chests) << "nothing is built anew";
  EXPECT_EQ(Place(), place);
  std::string fresh = Section(chest);
  for (int i = 0; i < 9; i++) fresh += "," + Section(chest);
  Receive(fresh);
  EXPECT_FALSE(chests);
  EXPECT_NEAR(Place(), place, 0.01f) << "fresh goods, the same place in the street";
}

TEST_F(MallScreen, LeadsToTheTreasuryAlsoFromWithin) {
  menu->injector().Get<UIShopScreenModel>()->SectionToShowOnOpen = "Resources";
  menu->injector().Get<MonsterMallScreenController>()->SectionWantedEvent();
  Frames(40);
  EXPECT_GT(Place(), 0.5f);
  mall->Get<UIShopScreen_new>()->GoToMainDivision(0);
  Frames(40);
  menu->CloseAll().Forget();
  Frames(20);
  menu->popups().OpenPopup("MonsterMallScreen").Forget();
  Frames(30);
  EXPECT_NEAR(Place(), 0, 0.01f) << "only once";
}

TEST_F(MallScreen, StaysBeforeTheSameStall) {
  auto street = [](int first) {
    std::string sections;
    for (int i = first; i < 9; i++) sections += (i > first ? "," : "") + Section(chest, "stall" + std::to_string(i));
    return sections;
  };
  auto left = [&](const char* stall) { return mall->Find(stall)->rect()->Corners()[0].x; };
  Receive(street(0));
  mall->Get<UIShopScreen_new>()->GoToMainDivision(4);
  Frames(30);
  float before = left("stall4");
  Ref<Object> sign = mall->Find("Ways")->Child(0);
  Receive(street(0));
  EXPECT_TRUE(sign) << "a finger may be on it";
  Receive(street(2));
  EXPECT_NEAR(left("stall4"), before, 1) << "others have gone";
  mall->Get<UIShopScreen_new>()->GoToMainDivision(0);
  Receive(street(1));
  EXPECT_NEAR(Place(), 0, 0.01f) << "and a walk under way arrives";
}

TEST_F(MallScreen, AnswersEveryTap) {
  UISystem::Init().Forget();
  Receive(Section(chest + "," + Node("SmallItem", R"("ItemId":"Chest_31","Currency":"GS","Price":99999)") + "," +
                  Node("SmallItem", R"("ItemId":"Chest_32","Currency":"GS","Price":1,"Bought":true)")));
  EXPECT_EQ(Play("tap Chest_30\nwait ShopConfirmationPopup 5\nwait Buy 5\ntap Close\npause 1"), "");
  EXPECT_EQ(Play("tap Chest_31\nwait ShopConfirmationPopup 5\nwait More 5\ntap Close\npause 1"), "");
  EXPECT_FALSE(client.world.First<Toast>());
  EXPECT_EQ(Play("tap Chest_32"), "");
  EXPECT_TRUE(client.world.First<Toast>());
}

TEST_F(MallScreen, LetsThePlayerGoOnWhenThePhonesStoreTakesItsTime) {
  Receive(Section(chest + "," + Node("SmallItem", R"("ItemId":"Bundle_9","ItemType":"GEMS_FIXED","Currency":"RM","Price":99)")));
  EXPECT_EQ(Play("tap Bundle_9\npause 0.5"), "");
  EXPECT_TRUE(mall->Find("Blocking")->IsActive());
  client.world.Frame(60);
  Frames(1);
  EXPECT_FALSE(mall->Find("Blocking")->IsActive());
  EXPECT_EQ(WaitingAlerts().size(), 1u) << "the store still asks";
  WaitingAlerts().clear();
}

TEST_F(MallScreen, LetsGoodsGoWhenTheirTimeIsOver) {
  DateTime now = *DateTime::Parse("2030-05-05T12:00:00Z");
  Clock().Set(now);
  auto brief = [](const std::string& id) {
    return "," + Node("SmallItem", R"("ItemId":")" + id + R"(","Price":1,"EndDate":"2030-05-05T12:00:30Z")");
  };
  Receive(Section(chest + brief("Chest_31") + brief("Chest_32")) + "," + Section(chest, "next"));
  auto left = [&](const char* stall) { return mall->Find(stall)->rect()->Corners()[0].x; };
  float before = left("next");
  EXPECT_TRUE(mall->Find("Chest_31")->IsActive());
  EXPECT_EQ(Play("tap Chest_31\nwait ShopConfirmationPopup 5"), "");
  Clock().Set(now + TimeSpan::Seconds(29));  // goods disappear a second before their end, so that nobody buys them too late
  Frames(25);
  EXPECT_FALSE(mall->Find("Chest_31")->IsActive());
  EXPECT_FALSE(client.world.Named("ShopConfirmationPopup")->Get<Canvas>()->enabled()) << "nobody buys what is gone";
  EXPECT_TRUE(mall->Find("Chest_30")->IsActive());
  EXPECT_EQ(left("next"), before) << "and the street stays as it is";

  Receive(Replace(Section(chest, "short"), R"("Rows":2)", R"("Rows":2,"EndDate":"2030-05-05T12:01:00Z")"));
  EXPECT_TRUE(mall->Find("Chest_30")->IsActive());
  Clock().Set(now + TimeSpan::Seconds(59));
  Frames(25);
  EXPECT_FALSE(mall->Find("Chest_30")->IsActive()) << "it goes with its stall";
  Clock().Reset();
}

namespace {
struct BrokenMall : Owner, IMonsterMallService {
  std::exception_ptr failure;
  Task<> Initialize() override { return DoneTask(); }
  Task<std::shared_ptr<Shop>> GetShop() override { return DoneTask(std::shared_ptr<Shop>()); }
  void Update() override {}
  Task<ShopServicePurchaseResult> BuyGemsFixedBundleAsync(std::string, Ref<Object>) override { return Fail(); }
  Task<ShopServicePurchaseResult> BuyItemAsync(CustomData, Ref<Object>) override { return Fail(); }
  Task<ShopServicePurchaseResult> BuyRealMoneyItemAsync(CustomData, int, Ref<Object>) override { return Fail(); }
  Task<ShopServicePurchaseResult> Fail() {
    co_await Seconds(0.1);
    std::rethrow_exception(failure);
  }
};
}  // namespace

TEST_F(MallScreen, LetsThePlayerGoOnAfterAnyFailure) {
  UISystem::Init().Forget();
  ExpectLog("a purchase has no answer");
  ExpectLog("a purchase has failed: a surprise");
  Receive(Section(chest));
  BrokenMall broken;
  menu->injector().BindAs<IMonsterMallService>(&broken);
  menu->injector().Inject(*menu->injector().Get<MonsterMallScreenController>());
  auto buy = [&](std::exception_ptr failure) {
    broken.failure = failure;
    EXPECT_EQ(Play("tap Chest_30\nwait ShopConfirmationPopup 5\nwait Buy 5\ntap Buy\npause 0.6"), "");
    EXPECT_FALSE(client.world.Named("ShopConfirmationPopup")->Get<Canvas>()->enabled());
  };
  buy(std::make_exception_ptr(NotConnectedException()));
  EXPECT_FALSE(client.world.First<Toast>()) << "an alert tells of a lost line";
  buy(std::make_exception_ptr(std::runtime_error("a surprise")));
  ASSERT_TRUE(client.world.First<Toast>());
  EXPECT_EQ(client.world.First<Toast>()->object->Below<Label>()->text(), GetLocalizedValue("NET_ERR_UNKNOWN"))
      << "nobody knows whether it was paid";
}

TEST_F(MallScreen, ForgetsTheWishOfWhoLeavesBeforeItsGoods) {
  menu->CloseAll().Forget();
  Frames(20);
  BrokenMall closed;
  menu->injector().BindAs<IMonsterMallService>(&closed);
  menu->injector().Inject(*mall->Get<UIShopScreen_new>());
  std::string& wish = menu->injector().Get<UIShopScreenModel>()->SectionToShowOnOpen;
  wish = "Resources";
  menu->popups().OpenPopup("MonsterMallScreen").Forget();
  Frames(20);
  menu->CloseAll().Forget();
  Frames(20);
  EXPECT_EQ(wish, "");
  menu.reset();  // before the service ends
}
