#include "engine/objects/SceneLoad.h"

#include <filesystem>
#include <fstream>
#include <unistd.h>

#include "engine/base/MainLoop.h"
#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "engine/testing/Testing.h"

namespace {
std::string s_scenes;

class Actor : public Component {
 public:
  static inline Signal<> shared;
  static inline std::string victim;  // the name of an object that the first one to wake destroys

  Task<> WaitFor(SceneLoad load) {
    struct Cover {
      ~Cover() { s_scenes += "uncover "; }
    } cover;
    co_await load.Finished();
    s_scenes += "never ";
  }

 protected:
  void OnCreate() override {
    s_scenes += object->name + "+ ";
    world().Destroy(world().Named(victim));
    shared.Connect(this, [this] { s_scenes += object->name + "! "; });
    if (object->name == "Neighbour") s_scenes += object->world().Named("Late") ? "found " : "missing ";
  }
  void OnDestroy() override { s_scenes += object->name + "- "; }
  COMPONENT(Actor, Component)
};

class Gate : public Component {
 public:
  static constexpr int order = -200;

 protected:
  void OnCreate() override { throw WakeRefused("UIShop.player: nothing is bound for IPlayerData"); }
  COMPONENT(Gate, Component)
};

struct SceneLoadTest : testing::Test {
  std::filesystem::path folder = std::filesystem::temp_directory_path() / ("scenes" + std::to_string(getpid()));
  World world;

  SceneLoadTest() {
    RegisterClasses<Actor, Gate>();
    RegisterTemplateLoaders();
    std::filesystem::create_directories(folder);
    Write("Boot.scene", "Actor Boot\nObject Plain\n");
    Write("Menu.scene", "Actor Neighbour\nActor Late\n");
    Write("Broken.scene", "Actor A  speed=1\nNobody B\n");
    Write("Closed.scene", "Object Context\n  + Gate\n  Actor Below\n");
    Assets().catalogue.AddFolder(folder);
    s_scenes.clear();
    Actor::victim.clear();
  }
  ~SceneLoadTest() { std::filesystem::remove_all(folder); }
  void Write(const std::string& name, const std::string& text) { std::ofstream(folder / name) << text; }
  void Frame() { world.Frame(0.1); }
  void Finish(const Task<bool>& task) {
    ASSERT_TRUE(MainLoop::Get().RunUntil([&] { return task.Done(); }, 10));
  }
  void Open(const char* address) {
    SceneLoad load = world.LoadScene(address);
    Finish(load.Loaded());
    Frame();
    ASSERT_EQ(load.status(), SceneLoadStatus::Active);
  }
};
}  // namespace

TEST_F(SceneLoadTest, TheOldSceneIsGoneBeforeTheNewOneWakes) {
  Open("Boot");
  Ref<Object> permanent = world.Create("Permanent"), child = world.Create("Child", permanent.Get());
  permanent->Add<Actor>();
  EXPECT_TRUE(world.SurviveScenes(*permanent));
  EXPECT_FALSE(world.SurviveScenes(*child));
  world.sceneUnloaded.Connect(permanent.Get(), [](std::string name) { s_scenes += "(" + name + " "; });
  world.sceneLoaded.Connect(permanent.Get(), [](std::string name) { s_scenes += name + ") "; });

  SceneLoad load = world.LoadScene("Menu", false);
  Finish(load.Loaded());
  Frame();
  EXPECT_EQ(load.status(), SceneLoadStatus::Ready);
  EXPECT_EQ(s_scenes, "Boot+ Permanent+ ");
  s_scenes.clear();
  EXPECT_GT(Time().SinceScene(), 0);
  load.Activate();
  Frame();
  EXPECT_EQ(Time().SinceScene(), 0);
  EXPECT_EQ(s_scenes, "Boot- (Boot Neighbour+ found Late+ Menu) ");
  EXPECT_EQ(load.progress(), 1);
  EXPECT_EQ(world.sceneName(), "Menu");
  EXPECT_TRUE(permanent);
  s_scenes.clear();
  Actor::shared();
  EXPECT_EQ(s_scenes, "Permanent! Neighbour! Late! ");
}

TEST_F(SceneLoadTest, WhoIsDestroyedByALoadHearsNothingAndTheLoadGoesOn) {
  Open("Boot");
  SceneLoad load = world.LoadScene("Menu");
  world.First<Actor>()->WaitFor(load).Forget();
  Actor::victim = "Late";
  Finish(load.Loaded());
  Frame();
  EXPECT_EQ(load.status(), SceneLoadStatus::Active);
  Actor::shared();
  Frame();
  EXPECT_EQ(s_scenes, "Boot+ Boot- uncover Neighbour+ missing Neighbour! ");
}

TEST_F(SceneLoadTest, ASceneWithMistakesIsNotLoaded) {
  Open("Boot");
  ExpectLog("scene \"Broken\" cannot be loaded");
  SceneLoad load = world.LoadScene("Broken");
  Finish(load.Finished());
  Frame();
  EXPECT_EQ(load.status(), SceneLoadStatus::Failed);
  EXPECT_EQ(load.failure(), "Broken.scene:1: A has no speed\nBroken.scene:2: no class Nobody");
  EXPECT_EQ(world.sceneName(), "Boot");
  EXPECT_EQ(SceneLoad().status(), SceneLoadStatus::None);
}

TEST_F(SceneLoadTest, AFailedContextFailsTheLoad) {
  ExpectLog("nothing is bound for IPlayerData");
  SceneLoad load = world.LoadScene("Closed");
  Finish(load.Loaded());
  Frame();
  EXPECT_EQ(load.status(), SceneLoadStatus::Failed);
  EXPECT_EQ(load.failure(), "UIShop.player: nothing is bound for IPlayerData");
  EXPECT_EQ(s_scenes, "");
}

TEST_F(SceneLoadTest, ALaterLoadReplacesTheOneUnderWay) {
  SceneLoad first = world.LoadScene("Boot"), second = world.LoadScene("Menu");
  Finish(second.Loaded());
  Frame();
  EXPECT_EQ(first.status(), SceneLoadStatus::Failed);
  EXPECT_EQ(world.sceneName(), "Menu");
}
