// Plays in the menu with sample data as a hasty child would, with endless taps, drags and "back".
#include "engine/base/Threads.h"
#include "engine/device/Prefs.h"
#include "engine/testing/Testing.h"
#include "engine/ui/driver/Driver.h"
#include "game/app/classes.h"
#include "game/base/Contexts.h"
#include "game/ui/framework/layer/LoadingCover.h"
#include "game/ui/framework/layer/Tooltips.h"
#include "game/ui/framework/layer/UserInteractionBlocking.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/framework/screens/Screen.h"

namespace {
struct MenuTest : testing::TestWithParam<double> {
  Client client;
  std::unique_ptr<SampleMenu> menu;

  MenuTest() {
    SampleMenu::Prepare();
    RegisterAllClasses();
    Prefs().RemoveAll();
    menu = std::make_unique<SampleMenu>("menu/Menu");
    Frames(60);
  }
  void Frames(int count) {
    for (int i = 0; i < count; i++) Frame();
  }
  void Frame() {
    WaitForWorkers();
    client.world.Frame(GetParam());
  }
  std::string Play(const std::string& script) {
    Driver driver(client, ReadDriveScript(script, "script"));
    Task<> playing = driver.Run();
    while (!playing.Done()) Frame();
    return driver.Failure();
  }
  void Visit(std::initializer_list<const char*> paths) {
    for (const char* path : paths) {
      menu->manager().GoToScreen(path).Forget();
      Frames(int(2 / GetParam()));
    }
  }
  void OpenPopups(std::initializer_list<const char*> popups) {
    for (const char* popup : popups) {
      menu->popups().OpenPopup(popup).Forget();
      Frames(int(2 / GetParam()));
    }
  }
  /// Opens every screen once, as closed screens are kept in memory.
  void OpenEverything() {
    EXPECT_EQ(Play("tap FameNavButton\nwait LeaderboardScreen 5\npause 1\ntap HallOfFame\npause 1\ntap World\npause 1"), "");
    EXPECT_EQ(
        Play("tap Options\nwait OptionsPopup 5\ntap Privacy\nwait PrivacyPopup 5\ntap OptOut\npause 1\ntap Cancel\npause 1"), "");
    Visit({"/TeamEditorScreen", "/MonsterEditorScreen/MonsterInfoScreen", "/MonsterEditorScreen/MonsterSkillsScreen",
           "/MonsterEditorScreen/MonsterAttributesScreen", "/MonsterEditorScreen/MonsterStyleScreen",
           "/MonsterEditorScreen/MonsterCustomizationScreen"});
    Visit({"/LeaderboardScreen", "/FriendScreen/PendingFriendsScreen", "/FriendScreen/ConfirmedFriendsScreen",
           "/PlayerProfileScreen", "/ShopSelectionScreen"});
    Visit({"/MonsterMallScreen", "/HairSalonScreen", "/BodyLabScreen", "/FashionShopScreen"});
    EXPECT_EQ(Play("tap f_cap_red\npause 1\ntap f_cap_night\npause 1"), "");
    Visit({"/WardrobeScreen"});
    EXPECT_EQ(Play("tap Shirts\npause 1\ntap f_shirt_plain\npause 1\ntap Back\npause 1"), "");
    OpenPopups({"SamplePopup", "OptionsPopup", "ChestActionsPopup", "ChestOpenWindow", "EggActionsPopup", "EggHatchWindow"});
    OpenPopups({"SkillInfoPopup", "TeamDetailsViewer", "MonsterNicknameSelectionPopup", "ReRollConfirmationPopup",
                "SkinBuyConfirmationPopup", "MonsterLevelUpWindow", "MonsterEvolutionWindow", "MonsterRecolorWindow"});
    OpenPopups({"AddFriendPopup", "DeleteFriendConfirmationPopup", "InviteToBattlePopup"});
    OpenPopups({"ShoppingCartPopup", "ShopConfirmationPopup", "ShopInformationPopup"});
    OpenPopups({"NewsPopup", "SingleNewPopup", "RankRoadPopup", "PlayerNameScreen", "UserAccountPopup", "ReportingPopup",
                "LanguageSelectPopup", "PrivacyPopup", "ContactPopup", "CreditsPopup"});
    UITooltipSystem::Show(client.world.Named("HomeScreen"), {}, "", PositionMode::Top, {}).Forget();
  }
  /// Returns to the home screen, and waits until nothing moves. Gives what is wrong, or an empty text.
  std::string GoHome() {
    Frames(int(6 / GetParam()));  // waits until all that was begun has ended
    Task<> closed = menu->popups().CloseAllPopups();
    Task<> dialogsClosed = ProjectContext::Instance().injector().Get<IPopupManager>()->CloseAllPopups();
    Task<Ref<IScreen>> going = menu->manager().GoToScreen("/HomeScreen");
    Frames(int(6 / GetParam()));
    bool isFree = !client.world.First<UserInteractionBlockingComponent>()->IsShown() &&
                  !client.world.First<LoadingCoverComponent>()->IsShown();
    if (!closed.Done() || !dialogsClosed.Done() || !going.Succeeded()) return "it can't go home";
    return isFree ? OpenScreens() : "touches are still blocked";
  }
  /// Lists screens and popups that are open, but for the current screen and its parents.
  std::string OpenScreens() {
    std::vector<Ref<IScreen>> wanted;
    for (Ref<IScreen> screen = menu->manager().CurrentScreen(); screen; screen = screen->ParentScreen()) wanted.push_back(screen);
    std::string others;
    for (Screen* screen : client.world.All<Screen>())
      if (screen->object->Get<Canvas>()->enabled() && !std::ranges::count(wanted, Ref<IScreen>(screen)))
        others += screen->Name() + " is open ";
    return others;
  }
};
}  // namespace

TEST_P(MenuTest, LONG_RandomPlayLeavesItWorkingAndNoLarger) {
  OpenEverything();
  ASSERT_EQ(Play("random 1000 1"), "");
  ASSERT_EQ(GoHome(), "");
  constexpr size_t mostParts = 300;  // lists keep cells that they once needed, and trainers differ in their parts
  size_t objects = client.world.objectCount();
  for (int seed = 2; seed < 5; seed++) {
    ASSERT_EQ(Play("random 1000 " + std::to_string(seed)), "");
    ASSERT_EQ(GoHome(), "") << "after seed " << seed;
    EXPECT_LE(client.world.objectCount(), objects + mostParts) << "after seed " << seed;
  }
  EXPECT_EQ(Play("tap MonsterTeamNavButton\nwait TeamEditorScreen 5"), "");
  EXPECT_EQ(Play("tap Place1\nwait MonsterInfoScreen 5\ntap Back\n"
                 "wait TeamEditorScreen 5\ntap BattleScreenNavButton\nwait HomeScreen 5"),
            "");
}

INSTANTIATE_TEST_SUITE_P(OnAFastAndASlowDevice, MenuTest, testing::Values(1 / 60.0, 0.3));
