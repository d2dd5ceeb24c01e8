#include "game/ui/home/ChestOpenWindow/UIChestOpenWindow.h"

#include "engine/base/Threads.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/data/UserData.h"
#include "game/figures/monsters/classes.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/home/ResidualChestsAutoOpener.h"
#include "game/ui/home/classes.h"

namespace {
constexpr double frame = 0.05;

struct ChestWindowTest : testing::Test {
  Client client;
  std::unique_ptr<SampleMenu> menu;

  ChestWindowTest() {
    SampleMenu::Prepare();
    static bool isRegistered = false;
    if (!std::exchange(isRegistered, true)) RegisterMonsterFigures(), RegisterHomeClasses();
    menu = std::make_unique<SampleMenu>();
  }
  UserData& player() { return *menu->injector().Get<UserData>(); }
  Object* window() {
    Object* found = client.world.Named("ChestOpenWindow");
    return found && found->Get<Canvas>()->enabled() ? found : nullptr;
  }
  void Pass(double seconds) {
    for (double passed = 0; passed < seconds; passed += frame) WaitForWorkers(), client.world.Frame(frame);
  }
};
}  // namespace

TEST_F(ChestWindowTest, ShowsEachRewardToTheMostImpatientThumb) {
  Object& window = menu->Show("ChestOpenWindow");
  std::vector<std::string> shown;
  for (int i = 0; i < 400 && !window.Find("Summary")->IsActive(); i++) {
    window.Get<UIChestOpenWindow>()->OnPointerClick({});
    Pass(frame);
    std::string amount = window.Find("Amount")->Get<Label>()->text();
    if (window.Find("Reward")->IsActive() && (shown.empty() || shown.back() != amount)) shown.push_back(amount);
  }
  EXPECT_EQ(shown, (std::vector<std::string>{"+12 Candy", "New!", "+6", "+240"}));
  EXPECT_TRUE(window.Find("Tile4")->activeSelf());
  EXPECT_FALSE(window.Find("Tile5")->activeSelf());
}

TEST_F(ChestWindowTest, TellsThatAChestStayedShutOnceItIsGone) {
  auto locked = std::make_shared<ChestData>(*player().Chests[0]);
  locked->StartUnlockingTimestamp = DateTime::max;
  std::optional<bool> told;
  menu->injector().Get<IGameUIFacade>()->OpenChestRewardWindow(
      locked, {}, nullptr,
      [&](bool success) {
        told = success;
        EXPECT_FALSE(window());
      },
      false);
  Pass(6);
  EXPECT_EQ(told, false);
}

TEST_F(ChestWindowTest, AChestWhoseWindowClosesAtOnceIsNotSeenInTheNextOne) {
  auto open = [&] {
    menu->injector().Get<IGameUIFacade>()->OpenChestRewardWindow(player().Chests[0], {}, nullptr, {}, false);
    while (!window()) client.world.Frame(frame);
  };
  open();
  menu->CloseAll().Forget();
  while (window()) client.world.Frame(frame);
  open();
  Pass(6);
  EXPECT_EQ(client.world.All<ChestController>().size(), 1u);
}

TEST_F(ChestWindowTest, OpensLeftoverChestsOneAfterTheOther) {
  auto bought = std::make_shared<ChestData>(*player().Chests[0]);
  for (auto& [id, type] :
       {std::pair{"one", ChestType::Shop}, {"two", ChestType::rotationFree}, {"three", ChestType::rotationPaid}}) {
    bought = std::make_shared<ChestData>(*bought);
    bought->Type = type;
    bought->ItemInstanceId = id;
    player().Chests.push_back(bought);
  }
  ResidualChestsAutoOpener opener;
  menu->injector().Inject(opener);
  Task<> all = opener.AutoOpenAllResidualChests(nullptr);
  std::vector<std::string> opened;
  for (int i = 0; i < 2000 && !all.Done(); i++) {
    Pass(frame);
    std::string id = menu->injector().Get<UIChestOpenWindowModel>()->ChestData->ItemInstanceId;
    if (opened.empty() || opened.back() != id) opened.push_back(id);
    if (window()) window()->Get<UIChestOpenWindow>()->OnPointerClick({});
  }
  EXPECT_TRUE(all.Succeeded());
  EXPECT_EQ(opened, (std::vector<std::string>{"one", "two", "three"}));
}
