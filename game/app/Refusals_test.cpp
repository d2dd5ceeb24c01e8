// Tests in the whole client what players read about what they have, and when a form or a purchase is refused.
#include "engine/ui/Label.h"
#include "engine/ui/driver/Driver.h"
#include "game/app/ClientTest.h"
#include "game/base/DataKeys.h"
#include "game/data/GameDataLookups.h"
#include "game/data/LocalizationManager.h"
#include "game/data/TestBelongings.h"
#include "game/ui/common/counters/UICurrencyCounter.h"
#include "game/ui/framework/registry/ScreenCheck.h"
#include "game/ui/framework/registry/ScreenRegistry.h"
#include "game/ui/framework/screens/ScreenContracts.h"

namespace {
struct Refusal {
  const char* taps;        // the script that types and presses
  const char* reads;       // the key of the text that must appear
  LocalFault answer = {};  // an answer that replaces the backend's own
};

LocalFault Refusing(const char* call) { return {.call = call, .status = 400, .errorCode = 1000, .error = "InvalidParams"}; }

struct RefusalsTest : ClientTest {
  RefusalsTest() {
    client.canvases.SetScreen({1334, 750});
    Prefs().Set("UI_Language", "DE");  // German texts are the longest
    Start();
    ReachHome();
    LocalPlayer& own = player();
    Json candy = Json::Object();
    for (ItemInstanceData& item : own.inventory) {
      if (item.ItemClass != "Monster") continue;
      item.CustomData["Level"] = candy.members().empty() ? "2" : "4";
      candy.Set(item.ItemInstanceId, 100);
    }
    own.SetReadOnlyData(PlayfabKeys::EXP_MAP, candy.Text());
    own.currencies = {{"GC", 1000}, {"GS", 600}, {"RS", 3}};
    own.statistics = {{FAME_KEY, 240}, {"Wins", 7}, {"Loses", 5}};
    GameManager::Instance()->RestartGame();
    EXPECT_TRUE(Reach(GameStateTag::INIT));
    ReachHome();
  }
  void ReachHome() {
    MainMenuManager::ClearLoadingProgress();
    EXPECT_TRUE(FramesUntil([this] { return MainMenuManager::DataRetrieved && client.world.Named("HomeScreen"); }));
  }
  UserData& user() { return *ProjectContext::Instance().injector().Get<UserData>(); }
  LocalPlayer& player() { return *localWorld->backend.players.Find(user().PlayerId); }
  std::string Owned() { return Belongings(user()).substr(Belongings(user()).find('\n')); }  // without the line with the money

  /// Runs a script of taps. If the store asks for real money, the player says no.
  std::string Play(const std::string& script) {
    Driver driver(client, ReadDriveScript(script, "script"));
    Task<> playing = driver.Run();
    auto played = [&] {
      WaitForWorkers();
      for (WaitingAlert& alert : std::exchange(WaitingAlerts(), {})) alert.answer.Set(1);
      return playing.Done();
    };
    FramesUntil(played, 5000, 0.05);
    return driver.Failure();
  }
  static bool CanBeRead(const std::string& text) {
    return std::ranges::any_of(SeenObjects(), [&](const SeenObject& seen) {
      const Label* label = seen.object->Get<Label>();
      return label && label->ShownText() == text;
    });
  }

  /// Goes to a screen, by taps from the home screen or by its address, and tries one refusal after the other.
  void Try(const std::string& way, std::initializer_list<Refusal> refusals) {
    Injector& menu = client.world.First<SceneContext>()->injector();
    menu.Get<IPopupManager>()->CloseAllPopups().Forget();
    menu.Get<IScreenManager>()->GoToScreen("/HomeScreen").Forget();
    ASSERT_EQ(Play("pause 1\n" + (FindScreen(way) ? "" : way)), "");
    if (FindScreen(way)) menu.Get<IPopupManager>()->OpenPopup(way).Forget();
    ASSERT_EQ(Play("pause 1"), "");
    std::string owned = Owned();
    for (const Refusal& refusal : refusals) {
      SCOPED_TRACE(way + "\n" + refusal.taps);
      localWorld->backend.faults.Clear();
      if (!refusal.answer.call.empty()) localWorld->backend.faults.Add(refusal.answer);
      EXPECT_EQ(Play(refusal.taps), "");
      std::string text = GetLocalizedValueFormat(refusal.reads, "Ann");
      EXPECT_TRUE(FramesUntil([&] { return WaitForWorkers(), CanBeRead(text); }, 100, 0.05)) << text << SeenTree();
      EXPECT_EQ(UnreadableTexts(28), std::vector<std::string>());
      EXPECT_EQ(Owned(), owned);
    }
  }
};
}  // namespace

TEST_F(RefusalsTest, AreToldInWordsThatHelp) {
  ExpectLog("");  // each refusal is also logged
  LocalPlayer& ann = localWorld->backend.players.Create();
  ann.displayName = "Ann";
  ann.email = "ann@example.com";

  const std::string account = "tap Options\nwait OptionsPopup 5\ntap OptionsPopup/Account\nwait UserAccountPopup 5";
  const std::string leave = "\ntap Login/Submit\nwait GenericDialog 5\npause 0.5\ntap GenericDialog/Ok";
  const std::string unknown = "type Login/Email nobody@example.com\ntype Login/Password secret7" + leave;
  const std::string wrong = "type Login/Email ann@example.com\ntype Login/Password secret7" + leave;
  Try(account, {{"tap Login/Submit", "InvalidEmailOrPassword"},
                {unknown.c_str(), "AccountNotFound"},
                {wrong.c_str(), "InvalidEmailOrPassword"},
                {wrong.c_str(), "GenericLoginError", {.call = "LoginWithEmailAddress", .status = 400, .errorCode = 1002}}});
  Try(account + "\ntap Ways/Forgotten",
      {{"tap Recovery/Submit", "NoContactEmailAddressFound"},
       {"type Recovery/Email nobody@example.com\ntap Recovery/Submit", "NoContactEmailAddressFound"},
       {"tap Recovery/Submit", "GenericAccountRecoveryError", Refusing("SendAccountRecoveryEmail")}});
  Try(account + "\ntap Ways/New",
      {{"tap Register/Submit", "InvalidEmailAddress"},
       {"type Register/Email robin\ntype Register/Password secret7\ntap Register/Submit", "InvalidEmailAddress"},
       {"type Register/Email ann@example.com\ntype Register/Password short\ntap Register/Submit", "InvalidPassword"},
       {"type Register/Password secret7\ntap Register/Submit", "EmailAddressNotAvailable"},
       {"type Register/Password secret7\ntap Register/Submit", "GenericRegisterError", Refusing("AddUsernamePassword")}});

  Try("tap HomeScreen/Player\nwait PlayerProfileScreen 5\npause 0.5\ntap PlayerProfileScreen/Rename\nwait PlayerNameScreen 5",
      {{"type PlayerNameScreen/Name Al", "rename_short"},
       {"type PlayerNameScreen/Name Ann", "name_taken"},
       {"type PlayerNameScreen/Name Quilla", "service_failed", Refusing("GetAccountInfo")},
       {"type PlayerNameScreen/Name Damned\npause 1\ntap PlayerNameScreen/Next", "name_refused"}});
  const LocalFault nobody{.call = "GetAccountInfo", .status = 400, .errorCode = 1001, .error = "AccountNotFound"};
  Try("CharacterCreationScreen",
      {{"type Name/Nick R", "name_short"},
       {"type Name/Nick Ann", "name_taken"},
       {"type Name/Nick Quill", "service_failed", Refusing("GetAccountInfo")},
       {"type Name/Nick Quilla\npause 1\ntap CharacterCreationScreen/Next", "service_failed", Refusing("ExecuteFunction")},
       {"type Name/Nick Ann\npause 1\ntap CharacterCreationScreen/Next", "character_creation_error", nobody},
       {"pause 1", "name_taken"}});  // the screen checks the name again by itself
  Try("tap Options\nwait OptionsPopup 5\ntap OptionsPopup/Help\nwait ReportingPopup 5",
      {{"tap Send", "report_summaryTooShort"},
       {"type Summary \"An empty egg\"\ntap Send", "report_descriptionTooShort"},
       {"type Description \"An egg hatched, and nothing was in it.\"\ntype Email robin\ntap Send", "report_invalidMail"}});

  const std::string monsters = "tap MonsterTeamNavButton\nwait TeamEditorScreen 5\npause 0.5\n";
  const std::string looks =
      monsters + "tap Place1\nwait MonsterInfoScreen 5\ntap CustomizationButton\nwait MonsterCustomizationScreen 5";
  Try(monsters + "tap Place1\nwait MonsterInfoScreen 5\ntap MonsterEditorScreen/Rename\nwait MonsterNicknameSelectionPopup 5",
      {{"type Nickname E", "monster_name_short"}});
  Try(monsters + "tap Place1\nwait MonsterInfoScreen 5",
      {{"tap LevelUpButton", "service_failed", Refusing("ExecuteCloudScript")}});
  Try(monsters + "tap Place2\nwait MonsterInfoScreen 5",
      {{"tap EvolveButton", "service_failed", Refusing("ExecuteCloudScript")}});
  Try(monsters + "tap Place1\nwait MonsterInfoScreen 5\ntap SkillsButton\nwait MonsterSkillsScreen 5",
      {{"tap Pool/FireBurst\nwait SkillInfoPopup 5\npause 0.5\ntap SkillInfoPopup/Buy", "service_failed",
        Refusing("ExecuteCloudScript")}});
  Try(looks, {{"tap First/Roll\nwait ReRollConfirmationPopup 5\npause 0.5\ntap ReRollConfirmationPopup/Roll", "service_failed",
               Refusing("ExecuteCloudScript")}});
  Try(looks, {{"tap Skins/dusk\ntap BuyButton\nwait SkinBuyConfirmationPopup 5\npause 0.5\ntap SkinBuyConfirmationPopup/Buy",
               "service_failed", Refusing("ExecuteCloudScript")}});

  const std::string shops = "tap ShopNavButton\nwait ShopSelectionScreen 5\npause 0.5\n";
  const char* order = "tap FashionShopScreen/Buy\nwait ShoppingCartPopup 5\npause 0.5\ntap ShoppingCartPopup/Buy";
  const std::string jackets = shops + "tap FashionShop\nwait FashionShopScreen 5\npause 0.5\ntap Jackets\ntap ";
  auto& goods = localWorld->backend.title.trainers.shops["FashionShop"].Products;
  Try(jackets + "f_jacket_cape", {{order, "service_failed", Refusing("ExecuteFunction")}});
  std::erase_if(goods, [](auto& each) { return each->Id == "f_jacket_cape"; });
  Try(jackets + "f_jacket_cape", {{order, "trainer_shop_changed"}});
  player().currencies["GS"] = 10;  // the player has spent the other gems on another phone
  Try(jackets + "f_jacket_cape_night", {{order, "trainer_shop_too_little"}});
  user().SetGems(600);
  Try(shops + "tap MonsterMall\nwait MonsterMallScreen 5\npause 0.5\ntap mall_chestsWay\npause 1",
      {{"tap mall_chests_and_eggs/Egg_6\nwait ShopConfirmationPopup 5\npause 0.5\ntap ShopConfirmationPopup/Buy",
        "purchase_error"}});
  Try(shops + "tap BodyLab\nwait BodyLabScreen 5",
      {{"tap Apply", "bodylab_no_changes_to_apply"},
       {"tap Mouth\npause 0.5\ntap f_mouth_cat\ntap Apply\nwait GenericDialog 5\npause 0.5\ntap GenericDialog/Ok",
        "body_lab_error", Refusing("ExecuteFunction")}});
  Try(shops + "tap MonsterMall\nwait MonsterMallScreen 5",
      {{"pause 1\ntap mall_resourcesWay\npause 2\ntap Bundle_11\npause 1", "mall_cancelled"}});

  const std::string friends = "tap SocialScreenNavButton\nwait ConfirmedFriendsScreen 5\ntap AddButton\nwait AddFriendPopup 5";
  const char* ask = "type Search Ann\ntap AddFriendPopup/Add";
  Try(friends,
      {{"type Search Nobody", "Player_not_found"}, {"type Search Ann", "friend_change_error", Refusing("GetAccountInfo")}});
  ann.friends.resize(LocalSocialServer::maxFriends);
  Try(friends, {{ask, "friendship_req_send_error_friend_max_friends"}});
  std::swap(ann.friends, player().friends);
  Try(friends, {{ask, "friendship_req_send_error_max_friends"}});
  player().friends.clear();
  Try(friends, {{ask, "friendship_req_sent"}});
  Try(friends, {{"type Search Ann", "Player_pending"}});
  Try("pause 0.1", {{"tap BattleButton", "conn_err_mm_state", {.call = "clientCreateTicket", .status = 500}}});
}

/// The numbers on screens are those of the backend and the tables, and what a button promises to cost is what it costs.
TEST_F(RefusalsTest, ScreensTellTheTruth) {
  const MonsterData& first = *user().FindMonster(user().Teams[0]->monsterEntries[0].MonsterUID);
  const std::string monsters = "tap MonsterTeamNavButton\nwait TeamEditorScreen 5\npause 0.5\n";
  const std::string monster = monsters + "tap Place1\nwait MonsterInfoScreen 5\n";
  const std::string skill = "tap SkillsButton\nwait MonsterSkillsScreen 5\ntap Pool/FireBurst\nwait SkillInfoPopup 5";
  const std::string dice = monster +
                           "tap CustomizationButton\nwait MonsterCustomizationScreen 5\npause 0.5\ntap First/Roll\n"
                           "wait ReRollConfirmationPopup 5\npause 0.5\ntap ReRollConfirmationPopup/Roll";
  const std::string resources =
      "tap ShopNavButton\nwait ShopSelectionScreen 5\npause 0.5\ntap MonsterMall\nwait MonsterMallScreen 5\npause 0.5\n"
      "tap mall_resourcesWay\npause 2";
  auto daily = std::ranges::find_if(user().Chests, [](auto& chest) { return chest->Type == ChestType::Daily; });
  ASSERT_NE(daily, user().Chests.end());
  struct {
    std::string way;
    const char* label;
    std::string says;
  } truths[] = {
      {"pause 1", "HomeScreen/Player/Fame", "240"},
      {"pause 1", "Gold/Amount", UICurrencyCounter::Format(1000)},
      {"pause 1", "Gems/Amount", UICurrencyCounter::Format(600)},
      {"tap HomeScreen/Player\nwait PlayerProfileScreen 5", "Rank/Fame", "240"},
      {"tap HomeScreen/Player\nwait PlayerProfileScreen 5", "Rank/Bar/Missing", GetLocalizedValueFormat("rank_missing", 60)},
      {"tap HomeScreen/Player\nwait PlayerProfileScreen 5\npause 1", "Battles/Number", "12"},
      {"tap Options\nwait OptionsPopup 5", "Language/Caption", "Deutsch"},
      {"pause 1", "KillCounterBar/Text", fmt::format("3 / {}", (*daily)->monstersToDefeat)},
      {dice + "\nwait TooExpensivePopup 5\npause 0.5\ntap TooExpensivePopup/More\nwait MonsterMallScreen 5\npause 2",
       "Bundle_9/Name", FormatNumber(InCatalog("Bundle_9")->GetBundledCurrency("GS"), "#,0", ' ')},
      {resources, "Bundle_4/Name", FormatNumber(InCatalog("Bundle_4")->GetBundledCurrency("GC"), "#,0", ' ')},
      {resources + "\ntap Bundle_4\nwait ShopConfirmationPopup 5", "ShopConfirmationPopup/Ribbon/Title",
       GetLocalizedValue("currency_name_gold")},
      {monsters, "Place1/Taken/Star/Level", std::to_string(first.level)},
      {monster + skill, "Energy/Cost", std::to_string(Tables().SkillDefs[106]->mpCost)},
  };
  user().DailyKillsCount = 3;
  user().SetRainbowStones(0);
  user().OnUpdatePlayerData();
  for (auto& [way, label, says] : truths) {
    Try(way, {});
    EXPECT_EQ(Play(fmt::format("expect \"{}\" \"{}\"", label, says)), "");
  }

  Try(monster, {});
  int gold = user().Balance("GC");
  std::string price = SeenObjects("LevelUpButton/Tag/Price").at(0).object->Get<Label>()->text();
  EXPECT_EQ(Play("tap LevelUpButton\nwait MonsterLevelUpWindow 5"), "");
  EXPECT_TRUE(FramesUntil([&] { return user().Balance("GC") < gold; }));  // the answer comes while the window shows
  EXPECT_EQ(std::to_string(gold - user().Balance("GC")), price);
}
