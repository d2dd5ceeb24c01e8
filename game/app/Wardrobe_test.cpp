// Tests a cape in the whole client. The player buys it and puts it on, others see it, and it is still there after a restart.
#include "engine/base/Threads.h"
#include "engine/ui/driver/Driver.h"
#include "game/app/ClientTest.h"
#include "game/data/UserData.h"
#include "game/figures/portraits/CharacterDataSaver.h"
#include "game/ui/home/HomeScreen/HomeLandscape.h"
#include "game/ui/trainer/dressing/DressingScreen.h"
#include "localworld/battles/Combatant.h"

namespace {
struct WardrobeTest : ClientTest {
  WardrobeTest() { client.canvases.SetScreen({1600, 900}); }
  std::string Play(const std::string& script) {
    Driver driver(client, ReadDriveScript(script, "script"));
    Task<> playing = driver.Run();
    FramesUntil([&] { return WaitForWorkers(), playing.Done(); }, 20000, 0.05);
    return driver.Failure();
  }
  bool ReachHome() {
    MainMenuManager::ClearLoadingProgress();
    Start();
    return FramesUntil([this] { return MainMenuManager::DataRetrieved && client.world.Named("HomeScreen"); });
  }
  UserData& user() { return *ProjectContext::Instance().injector().Get<UserData>(); }
  LocalPlayer& player() { return *localWorld->backend.players.Find(user().PlayerId); }
  /// Whether the stored portraits show the trainer's present look.
  bool IsPictured() {
    return !client.world.First<SceneContext>()->injector().Get<CharacterDataSaver>()->IsProfilePictureUpdatePending();
  }
  /// Touches the player's trainer on the home screen.
  void TouchTrainer() {
    PointerEvent touch;
    for (touch.position = {0, 400}; touch.position.x < 1600; touch.position.x += 50)
      client.world.First<HomeLandscape>()->OnPointerClick(touch);
  }
  bool OthersSee(const std::string& garment) {
    return std::ranges::count(CombatantFor(player()).info.outfit.equippedClothes, garment) > 0;
  }
};
}  // namespace

TEST_F(WardrobeTest, ACapeIsSeenByAllAndStays) {
  const std::string cape = "f_jacket_cape";
  ASSERT_TRUE(ReachHome());
  EXPECT_TRUE(FramesUntil([&] { return IsPictured(); }));
  player().currencies["GS"] = 500;
  user().SetGems(500);
  auto lose = [&](int answers) {
    localWorld->backend.faults.Add({.call = "ExecuteFunction", .times = answers, .ending = "cut"});
  };
  ExpectLog("Backend request GetShop");
  ExpectLog("Backend request Purchase");
  lose(2);
  EXPECT_EQ(Play("tap ShopNavButton\nwait ShopSelectionScreen 5\npause 1\ntap FashionShop\nwait FashionShopScreen 5\n"
                 "wait f_cap_red 30\ntap Jackets\ntap " +
                 cape + "\ntap Buy\nwait ShoppingCartPopup 5\npause 1"),
            "");
  lose(6);  // all answers are lost, so the client must find out what was bought
  EXPECT_EQ(Play("tap ShoppingCartPopup/Buy\npause 30"), "");
  EXPECT_EQ(player().currencies["GS"], 410);
  EXPECT_EQ(user().Gems(), 410);
  EXPECT_FALSE(OthersSee(cape)) << "it hangs in the wardrobe";
  EXPECT_EQ(Play("tap Back\npause 1\ntap BattleScreenNavButton\nwait HomeScreen 5\npause 1"), "");
  TouchTrainer();
  EXPECT_EQ(Play("wait WardrobeScreen 5\npause 1\ntap Jackets\ntap " + cape + "\ntap Home\nwait HomeScreen 5"), "");
  EXPECT_TRUE(FramesUntil([&] { return OthersSee(cape) && IsPictured(); }));
  Quit();
  FindLocalWorld();
  ASSERT_TRUE(ReachHome());
  auto isWorn = [&] { return std::ranges::count(user().CharacterConfig.GetCurrentOutfit()->equippedClothes, cape) > 0; };
  EXPECT_TRUE(isWorn());
  EXPECT_EQ(
      Play("pause 1\ntap WardrobeButton\nwait WardrobeScreen 5\npause 1\ntap Jackets\ntap " + cape + "\nback\nwait HomeScreen 5"),
      "");
  EXPECT_FALSE(isWorn()) << "a phone's \"back\" keeps what was chosen, too";
}

/// Tries every mishap with a purchase's answer in each shop.
TEST_F(WardrobeTest, LONG_NobodyPaysTwiceOrForNothing) {
  ExpectLog("Backend request");
  ASSERT_TRUE(ReachHome());
  player().currencies["GC"] = player().currencies["GS"] = 90000;
  user().SetGold(90000);
  user().SetGems(90000);
  auto& screens = *client.world.First<SceneContext>()->injector().Get<IScreenManager>();
  auto withoutActions = [](const std::string&, std::string body) {
    size_t at = body.find("ActionsPayload");
    return at == body.npos ? body : body.replace(at, 7, "Nothing");
  };
  const std::pair<const char*, LocalFault> mishaps[] = {{"refused", {.status = 400, .errorCode = 1000}},
                                                        {"lost", {.ending = "cut"}},
                                                        {"late", {.delay = 7}},
                                                        {"carried out twice", {.twice = true}},
                                                        {"empty", {.body = "{}"}},
                                                        {"without what it brings", {.change = withoutActions}}};
  for (std::string room : {"FashionShopScreen", "HairSalonScreen", "BodyLabScreen"})
    for (auto [name, fault] : mishaps) {
      SCOPED_TRACE(room + ": " + name);
      bool isLab = room == "BodyLabScreen";
      for (const std::string& path : {std::string("/HomeScreen"), "/" + room}) {
        Task<Ref<IScreen>> opening = screens.GoToScreen(path);
        ASSERT_TRUE(FramesUntil([&] { return opening.Done(); }));
      }
      auto& screen = *client.world.Named(room)->Get<DressingScreen>();
      ASSERT_EQ(Play(isLab ? "tap Eyes" : "pause 3"), "");
      const std::vector<TrainerPiece>& pieces = screen.object->Below<PieceList>()->CellData();
      auto isNew = [&](auto& piece) { return screen.StateOf(piece) != PieceState::Owned && !screen.Wears(piece); };
      const TrainerPiece wanted = *std::ranges::find_if(pieces, isNew);
      auto before = player().currencies;

      screen.Choose(wanted);
      fault.call = "ExecuteFunction";
      fault.times = 0;
      localWorld->backend.faults.Add(fault);
      EXPECT_EQ(Play(isLab ? "tap Apply\nwait GenericDialog 5\npause 1\ntap Ok\npause 60"
                           : "tap Buy\nwait ShoppingCartPopup 5\npause 1\ntap ShoppingCartPopup/Buy\npause 60"),
                "");
      localWorld->backend.faults.Clear();

      bool isTheirs = isLab ? user().CharacterConfig.Skin.eyesId == wanted.id : !isNew(wanted) && !screen.IsChosen(wanted);
      EXPECT_EQ(isTheirs, fault.status == 0);
      EXPECT_EQ(isTheirs, player().currencies != before || player().ReadOnlyData("TotalBodyChanges") == "1");
      EXPECT_EQ(user().Gold(), player().currencies["GC"]);
      EXPECT_EQ(user().Gems(), player().currencies["GS"]);
      EXPECT_EQ(user().CharacterConfig.Skin, SkinOf(player()));
      EXPECT_TRUE(screen.Wears(wanted)) << "it stays on the trainer";
    }
}
