#include "game/ui/profile/RateUsPopup/RateUsManager.h"

#include "engine/device/Prefs.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/base/GameConfig.h"
#include "game/base/GameEvents.h"
#include "game/base/GameReset.h"
#include "game/contracts/AnalyticsEvents.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/profile/RateUsPopup/RateUsController.h"
#include "game/ui/profile/classes.h"

namespace {
struct Popups : Owner, IPopupManager {
  std::string opened;
  Task<Ref<IScreen>> OpenPopup(std::string address) override {
    opened += address + " ";
    return DoneTask(Ref<IScreen>());
  }
  Task<> OpenPopupInTurn(std::string, std::function<void()>, std::function<void()>) override { return DoneTask(); }
  Task<> ClosePopup(Ref<IScreen>) override { return DoneTask(); }
  Task<> CloseAllPopups() override { return DoneTask(); }
  void EnableRendering() override {}
  void DisableRendering() override {}
  Ref<IScreen> CurrentPopup() const override { return {}; }
};

struct RateUsTest : testing::Test {
  Client client;
  UserData player;
  Popups popups;
  PermanentUIManager above;
  Injector injector{"test"};
  Owned<RateUsController> controller = Make<RateUsController>();
  Ref<Object> holder;

  RateUsTest() {
    SampleMenu::Prepare();
    Prefs().RemoveAll();
    RegisterProfileScreens();
    player.PlayerId = "ann";
    player.tutorialStep = TutorialStep::DONE;
    injector.Bind(&player);
    injector.BindAs<IPopupManager>(&popups);
    above.Initialize();
    injector.Bind(&above);
    injector.Inject(*controller);
  }
  ~RateUsTest() override {
    client.world.Destroy(holder);
    ResetGame();
  }
  void Begin(const char* config) {
    ASSERT_TRUE(ReadJson(std::string(config), GameConfig::SHOW_RATE_POPUP_CONFIG).Empty());
    holder = client.world.Create("Rating");
    injector.Inject(holder->Add<RateUsManager>());
    RateUsManager::Instance();
  }
  void EndWindow() {
    GameEvents().TryShowingRateUsPopup();
    for (int i = 0; i < 8; i++) client.world.Frame(0.1);
  }
  static void Win(std::initializer_list<bool> battles) {
    for (bool won : battles) AnalyticsEvents().BattleFinished(won);
  }
};
}  // namespace

TEST_F(RateUsTest, AsksOnceAfterThreeVictoriesInARow) {
  Begin(R"({"PopUpToShow":"CUSTOM","CriteriaData":[
      {"CriteriaName":"Vornhelm.Managers.N_Matches_Won_InARow_After_Tutorial","args":{"N":3}},{"CriteriaName":"Other"}]})");
  Win({true, true, false, true, true});
  EndWindow();
  EXPECT_EQ(popups.opened, "");
  Win({true});
  for (int i = 0; i < 2; i++) EndWindow();
  EXPECT_EQ(popups.opened, "RateUsPopup ");
  player.PlayerId = "ben";  // another player on the same device
  EXPECT_FALSE(RateUsManager::Instance().HasShownRateUsPopup());
}

TEST_F(RateUsTest, NothingInTheTutorialCounts) {
  Begin(
      R"({"PopUpToShow":"NativeDialog","CriteriaData":[{"CriteriaName":"Vornhelm.Managers.N_Egg_After_Tutorial","args":{"N":1}}]})");
  player.tutorialStep = TutorialStep::OPEN_EGG_1;
  AnalyticsEvents().EggOpened();
  EndWindow();
  player.tutorialStep = TutorialStep::DONE;
  AnalyticsEvents().EggOpened();
  EndWindow();
  EXPECT_EQ(popups.opened, "RateUsPopup_NativeDialog ");
}
