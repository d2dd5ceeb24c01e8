#include "game/base/Contexts.h"

#include <filesystem>
#include <fstream>
#include <unistd.h>

#include "engine/base/MainLoop.h"
#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Ui.h"
#include "game/base/SceneSingleton.h"

namespace {
struct IShop {
  virtual ~IShop() = default;
  virtual int Price() = 0;
};
struct IPlayer {
  virtual ~IPlayer() = default;
};

std::string s_passes;

struct Shop : Owner, IShop {
  using Interfaces = Implements<IShop>;
  Ref<IPlayer> player;
  int Price() override { return 7; }
  DESCRIBE(Shop, Nothing, INJECTED(player))
};
struct LocalPlayer : Owner, IPlayer {
  using Interfaces = Implements<IPlayer>;
};

class PlayerInstaller : public InstallerBase {
 public:
  void CreateAll() override { s_passes += "create ", player = Make<LocalPlayer>(); }
  void BindAll(Injector& injector) override { s_passes += "bind ", injector.Bind(player); }
  void InjectAll(Injector&) override { s_passes += "inject "; }
  void InitializeAll(Injector&) override { s_passes += "initialize "; }

 private:
  Owned<LocalPlayer> player;
  COMPONENT(PlayerInstaller, InstallerBase)
};
class ShopInstaller : public InstallerBase {
 public:
  void CreateAll() override { shop = Make<Shop>(); }
  void BindAll(Injector& injector) override { injector.Bind(shop); }
  void InjectAll(Injector& injector) override { injector.Inject(*shop); }

 private:
  Owned<Shop> shop;
  COMPONENT(ShopInstaller, InstallerBase)
};

class BaseScreen : public Component {
 public:
  Ref<IPlayer> player;
  bool ready = false;

 protected:
  void OnCreate() override { ready = bool(player); }
  COMPONENT(BaseScreen, Component, INJECTED(player))
};
class ShopScreen : public BaseScreen {
 public:
  Ref<IShop> shop;
  Ref<Injector> injector;
  COMPONENT(ShopScreen, BaseScreen, INJECTED(shop, injector))
};

class Manager : public SceneSingleton<Manager> {
 public:
  Ref<IPlayer> player;
  int awake = 0, initialized = 0;

 protected:
  void OnAwake() override { awake++; }
  void InitializeSingleton() override { initialized += player ? 10 : 1; }
  COMPONENT(Manager, SceneSingleton<Manager>, INJECTED(player))
};

struct ContextTest : testing::Test {
  std::filesystem::path folder = std::filesystem::temp_directory_path() / ("contexts" + std::to_string(getpid()));
  World world;

  ContextTest() {
    RegisterTemplateLoaders();
    RegisterClasses<ProjectContext, SceneContext, ObjectContext, PlayerInstaller, ShopInstaller, BaseScreen, ShopScreen,
                    Manager>();
    std::filesystem::create_directories(folder);
    Write("ProjectContext.template", "ProjectContext ProjectContext  Installers=[Services]\n  PlayerInstaller Services\n");
    Write("Shop.scene", R"(SceneContext Context  Installers=[Services]
  ShopInstaller Services
ShopScreen Screen
  ShopScreen Child
Object Preview
  + ObjectContext  Installers=[Own]
  ShopInstaller Own
  ShopScreen Inner
)");
    Write("Bare.scene", "SceneContext Context\nShopScreen Screen\n");
    Assets().catalogue.AddFolder(folder);
    s_passes.clear();
  }
  ~ContextTest() { std::filesystem::remove_all(folder); }
  void Write(const std::string& name, const std::string& text) { std::ofstream(folder / name) << text; }
  SceneLoad Open(const char* address) {
    SceneLoad load = world.LoadScene(address);
    EXPECT_TRUE(MainLoop::Get().RunUntil([&] { return load.Loaded().Done(); }, 10));
    world.Frame(0.1);
    return load;
  }
};
}  // namespace

TEST_F(ContextTest, ServicesOfTheProjectTheSceneAndOneObject) {
  EXPECT_EQ(Open("Shop").status(), SceneLoadStatus::Active);
  EXPECT_EQ(s_passes, "create bind inject initialize ");
  auto* screen = world.Named("Screen")->Get<ShopScreen>();
  auto* child = world.Named("Child")->Get<ShopScreen>();
  auto* inner = world.Named("Inner")->Get<ShopScreen>();
  EXPECT_TRUE(screen->ready);  // members were injected before OnCreate(), also those of the base class
  EXPECT_EQ(screen->shop->Price(), 7);
  EXPECT_EQ(child->shop, screen->shop);
  EXPECT_FALSE(inner->shop == screen->shop);
  EXPECT_EQ(inner->player, screen->player);
  EXPECT_TRUE(inner->injector->name().starts_with("ObjectContext:Preview("));
  Open("Shop");
  EXPECT_EQ(s_passes, "create bind inject initialize ");  // the project's services aren't destroyed with the scene
}

TEST_F(ContextTest, AMissingBindingNamesEverythingAndStopsTheScene) {
  ExpectLog("SceneContext of Context failed");
  std::string failure = Open("Bare").failure();
  EXPECT_TRUE(
      failure.starts_with("Error Injecting object's (ShopScreen of Screen) field shop of type IShop: "
                          "Could not get IShop from injector ProjectContext("))
      << failure;
  EXPECT_FALSE(world.First<ShopScreen>()) << "nobody wakes without services";
}

TEST_F(ContextTest, AMissingProjectTemplateIsNamed) {
  std::filesystem::remove(folder / "ProjectContext.template");
  try {
    ProjectContext::Instance();
    FAIL();
  } catch (const std::exception& failure) {
    EXPECT_TRUE(std::string(failure.what()).starts_with("the template \"ProjectContext\" cannot be used")) << failure.what();
  }
}

TEST_F(ContextTest, BindingsHideAndEnd) {
  Injector project("Project"), scene("Scene", &project);
  auto first = Make<Shop>(), second = Make<Shop>();
  project.Bind(first);
  EXPECT_EQ(scene.Get<IShop>(), Ref<Shop>(first));
  scene.BindAs<IShop>(second.Get());
  EXPECT_EQ(scene.Get<IShop>(), Ref<Shop>(second));
  EXPECT_EQ(scene.Get<Shop>(), Ref<Shop>(first));
  scene.BindAs<IShop>(nullptr);
  EXPECT_FALSE(scene.Get<IShop>());
  EXPECT_THROW(scene.Get<IPlayer>(), InjectorException);
  first.Reset();
  EXPECT_FALSE(project.Get<IShop>());
}

TEST_F(ContextTest, OneSingletonIsFoundOrMadeAndSurvives) {
  Manager& made = Manager::Instance();
  EXPECT_EQ(made.object->name, "Manager");
  EXPECT_EQ(made.initialized, 10);
  EXPECT_EQ(&Manager::Instance(), &made);
  Ref<Object> duplicate = world.Create("Copy");
  duplicate->Add<Manager>();
  EXPECT_FALSE(duplicate);
  Open("Shop");
  EXPECT_EQ(&Manager::Instance(), &made);
  world.Destroy(made.object);
  EXPECT_TRUE(Manager::IsDestroyed());
  world.Create("Found")->Add<Manager>();
  EXPECT_EQ(Manager::Instance().object->name, "Found");
  EXPECT_EQ(Manager::Instance().initialized, 1);  // Instance() has found this one, so it left the injected members to the scene
}

TEST_F(ContextTest, ASecondSingletonTakesItsCanvasAlong) {
  RegisterUi();
  Ref<Object> first = world.Create("First"), second = world.Create("Second"), host = world.Create("Host");
  first->Add<Manager>();
  Manager::Instance();
  second->Add<Canvas>();
  second->Add<Manager>();
  host->Add<Canvas>();
  host->Add<ShopScreen>();
  host->Add<Manager>();
  EXPECT_TRUE(first);
  EXPECT_FALSE(second);
  EXPECT_TRUE(host) << "it belongs to somebody else, too";
}
