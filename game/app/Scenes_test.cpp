// Opens all scenes that developers use to try things.
#include <gmock/gmock.h>

#include "engine/base/Random.h"
#include "engine/base/Threads.h"
#include "engine/input/Input.h"
#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/app/GameManager.h"
#include "game/app/classes.h"
#include "game/contracts/ILocalizationManager.h"
#include "game/figures/trainer/Character.h"
#include "game/testscenes/classes.h"
#include "game/testscenes/grid/ReusableGridTest.h"
#include "game/testscenes/panels/UINetManager.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/framework/registry/ScreenCheck.h"
#include "game/ui/trainer/dressing/TrainerPanel.h"

namespace {
struct SceneTest : testing::Test {
  Client client;

  static void SetUpTestSuite() {
    SampleMenu::Prepare();
    RegisterAllClasses();
    RegisterTestScenes();
  }
  Object& Open(const std::string& scene) {
    Template source = Assets().Now<TemplateData>(scene);
    if (!source) throw std::runtime_error(source.failure());
    Object& opened = *client.world.Instantiate(source);
    Pass();
    return opened;
  }
  void Press(KeyCode key) {
    TheInput().KeyDown({key});
    TheInput().KeyUp(key);
    Pass();
  }
  void Pass() {
    for (int i = 0; i < 20; i++) WaitForWorkers(), client.world.Frame(0.05);
  }
};
}  // namespace

TEST_F(SceneTest, EveryOneOpensAlone) {
  for (const CatalogueEntry* entry : Assets().catalogue.Below("scenes/", {"template"})) {
    SCOPED_TRACE(entry->address);
    Object& scene = Open(entry->address);
    EXPECT_TRUE(scene.IsActive());
    EXPECT_EQ(UnreadableTexts(), std::vector<std::string>());
    client.world.Destroy(&scene);
    Pass();
  }
}

TEST_F(SceneTest, TheNetworksPanelFollowsItsServer) {
  Object& scene = Open("scenes/Network");
  UINetManager& panel = *scene.Below<UINetManager>();
  auto isRunning = [&] {
    Pass();
    EXPECT_NE(scene.Find("InGame")->IsActive(), scene.Find("Home")->IsActive());
    return scene.Find("InGame")->IsActive();
  };
  panel.Stop();  // stopping is allowed although nothing runs
  EXPECT_FALSE(isRunning());
  NetManager::Instance()->makeTransport = [] { return MakeMemoryTransport(); };
  NetManager::Instance()->StartServer();
  EXPECT_TRUE(isRunning());
  panel.Stop();
  EXPECT_FALSE(isRunning());
}

TEST_F(SceneTest, KeysDressTheBotAndFillTheGrid) {
  Object& bot = Open("scenes/BotLook");
  Press(KeyCode::Space);
  EXPECT_FALSE(bot.Below<Character>()->EquippedVisuals().empty());
  client.world.Destroy(&bot);
  Random::SeedShared(1);
  Object& grid = Open("scenes/ReusableGrid");
  Press(KeyCode('d'));
  EXPECT_FALSE(grid.AllBelow<BaseCellTest>().empty());
  float height = grid.Below<BaseCellTest>()->object->rect()->size().y;
  Press(KeyCode('s'));
  EXPECT_GT(grid.Below<BaseCellTest>()->object->rect()->size().y, height);
}

TEST_F(SceneTest, TrainersScreensOpenForTheChosenLook) {
  auto look = [&](const std::string& scene, const std::string& screen) {
    SCOPED_TRACE(scene);
    Object& opened = Open("scenes/" + scene);
    Object* shown = client.world.Named(screen);
    EXPECT_TRUE(shown);
    TrainerPanel* panel = shown ? shown->Get<TrainerPanel>() : nullptr;
    WornLook worn = panel ? panel->look() : WornLook();
    client.world.Destroy(&opened);
    Pass();
    EXPECT_FALSE(client.world.Named(screen));
    return worn;
  };
  EXPECT_EQ(look("FashionShop", "FashionShopScreen").Skin.skinColorIndex, 3);
  EXPECT_EQ(look("HairSalon", "HairSalonScreen").Skin.gender, Gender::MALE);
  EXPECT_EQ(look("BodyLab", "BodyLabScreen").Skin.skinColorIndex, 2);
  EXPECT_THAT(look("ShopCharacterPreview", "FashionShopScreen").Outfit.equippedClothes, testing::Contains("f_crown_gold"));
  look("CharacterCreation", "CharacterCreationScreen");
  look("ShoppingCart", "ShoppingCartPopup");
}

TEST_F(SceneTest, TheWardrobeFollowsTheChosenSkin) {
  Open("scenes/Wardrobe");
  Injector& injector = client.world.Named("SampleMenu")->Below<SceneContext>()->injector();
  EXPECT_EQ(injector.Get<ILocalizationManager>()->GetLocalizedValue("Wardrobe"), "dummy_text");
  auto worn = [&] { return client.world.Named("WardrobeScreen")->Get<TrainerPanel>()->look().Skin; };
  EXPECT_EQ(worn().skinColorIndex, 0);
  Press(KeyCode('c'));
  EXPECT_EQ(worn().skinColorIndex, 1);
  Press(KeyCode('g'));
  EXPECT_EQ(worn().gender, Gender::MALE);
}
