/*
 * Tests the life of objects and their components in a World. A Witness writes each hook it
 * receives into one shared log and then runs the test's own action, so a test can interfere in the
 * middle of a hook. The tests drive time by hand with Frame and compare the exact text that
 * TakeLog returns, which makes the order of the words the thing that is checked. TakeLog also
 * empties the log, so each comparison covers only what happened since the last one.
 */
#include "engine/objects/World.h"

#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/Walk.h"
#include "engine/testing/Testing.h"

namespace {
std::string s_log;
void Note(const std::string& word) { s_log += (s_log.empty() ? "" : " ") + word; }
std::string TakeLog() { return std::exchange(s_log, {}); }

/// Writes down each of its hooks, and then does what the test wants.
class Witness : public Component {
 public:
  // Runs after the hook is noted. On an active object, Add calls create and enable before it
  // returns, so an action assigned to its result sees start as its first hook. It sees create only
  // if the object was inactive.
  std::function<void(const std::string& hook)> act;
  Signal<> clicked;
  // At 0.1 s a frame this would wait 1000 frames, more than any test here runs. So "uncover" is
  // only written when the waiting coroutine is thrown away, which destroys its locals.
  Task<> WaitLong() {
    struct Cover {
      ~Cover() { Note("uncover"); }
    } cover;
    co_await Seconds(100);
    Note("never");
  }
  // Needs two frames before it notes anything, so the tests run three to be sure that a missing
  // "blink" means that it was ended.
  Routine Blink() {
    co_await NextFrame();
    co_await NextFrame();
    Note("blink");
  }

 protected:
  void OnCreate() override { Say("create"); }
  void OnEnable() override { Say("enable"); }
  void OnStart() override { Say("start"); }
  void OnUpdate(float) override { Say("update"); }
  void OnLateUpdate(float) override { Say("late"); }
  void OnDisable() override { Say("disable"); }
  void OnDestroy() override { Say("destroy"); }
  // Notes the hook before acting, so whatever the action causes stands after the hook's own word
  // in the log.
  void Say(const std::string& hook) {
    Note(object->name + "." + hook);
    if (act) act(hook);
  }
  COMPONENT(Witness, Component, FIELDS(clicked))
};

class Early : public Witness {
 public:
  // A lower order goes first, even before a parent: B is a child of X below, yet its hooks precede
  // those of X.
  static constexpr int order = -10;
  COMPONENT(Early, Witness)
};

class Context : public Component {
 public:
  static constexpr int order = -200;

 protected:
  void OnCreate() override { throw WakeRefused("no binding for IShop"); }
  COMPONENT(Context, Component)
};

struct IPriced {
  virtual ~IPriced() = default;
  virtual int Price() const = 0;
};
class Chest : public Component, public IPriced {
 public:
  static constexpr bool single = true;
  using Required = Neighbours<Witness>;
  int Price() const override { return 7; }
  COMPONENT(Chest, Component)
};

struct WorldTest : testing::Test {
  World world;
  WorldTest() {
    // A fixture is made anew for every test, so the same classes are registered repeatedly. The
    // log is static and outlives the fixtures, so leftovers of the previous test must be cleared.
    RegisterClasses<Witness, Early, Context, Chest>();
    s_log.clear();
  }
  Object& Make(const std::string& name, Object* parent = nullptr) { return *world.Create(name, parent); }
  void Frame(int count = 1) {
    while (count--) world.Frame(0.1);
  }
};
}  // namespace

TEST_F(WorldTest, HooksComeInTheirOrder) {
  Template tree = ReadTemplate("Witness A\n  Early B\n  Witness C  active=no\n");
  // The preparation gets only the root and runs before any hook, so the hooks already see the new
  // name X. C is inactive and isn't even created until it is switched on.
  Ref<Object> a = world.Instantiate(tree, nullptr, [](Object& copy) { Note("prepare " + copy.name), copy.name = "X"; });
  EXPECT_EQ(TakeLog(), "prepare A B.create X.create B.enable X.enable");
  Frame();
  EXPECT_EQ(TakeLog(), "B.start X.start B.update X.update B.late X.late");
  a->Child("C")->SetActive(true);
  a->SetActive(false);
  // Switching off goes in the reverse order of waking. C has had no frame since it woke, so it is
  // disabled without ever having started.
  EXPECT_EQ(TakeLog(), "C.create C.enable C.disable B.disable X.disable");
  Frame();
  a->SetActive(true);
  world.Destroy(a);
  // When a tree is destroyed, all its components are disabled before the first one is destroyed.
  EXPECT_EQ(TakeLog(), "B.enable X.enable C.enable C.disable B.disable X.disable C.destroy B.destroy X.destroy");
  EXPECT_FALSE(a);
}

TEST_F(WorldTest, NobodyIsUpdatedBeforeItsStart) {
  Make("A").Add<Witness>().act = [&](const std::string& hook) {
    if (hook == "start") Make("B").Add<Witness>();
    if (hook == "update" && !world.Named("C")) Make("C").Add<Witness>();
  };
  TakeLog();
  Frame();
  // B is added during the starts, so it is started and updated later in the same frame. C is added
  // during the updates: it misses them, but still starts before its late update.
  EXPECT_EQ(TakeLog(), "A.start B.create B.enable A.update C.create C.enable B.start B.update A.late B.late C.start C.late");
  Frame();
  EXPECT_EQ(TakeLog(), "A.update B.update C.update A.late B.late C.late");
}

TEST_F(WorldTest, AFailedPreparationLeavesNothing) {
  Template tree = ReadTemplate("Witness A\n");
  size_t before = world.objectCount();
  // The exception reaches the caller, and the half-made copy is removed without any hook having
  // run.
  EXPECT_THROW(world.Instantiate(tree, nullptr, [](Object&) { throw std::runtime_error("no data"); }), std::runtime_error);
  EXPECT_EQ(TakeLog(), "");
  EXPECT_EQ(world.objectCount(), before);
  EXPECT_TRUE(world.SceneRoots().empty());
}

TEST_F(WorldTest, HooksMayDestroyMoveAndSwitchAnything) {
  Object& root = Make("Root");
  // While the root is inactive, the Witnesses below get no create. So the action is in place
  // before Host's create comes.
  root.SetActive(false);
  Object &host = Make("Host", &root), &doomed = Make("Doomed", &root), &stage = Make("Stage", &root), &off = Make("Off", &root);
  host.Add<Witness>().act = [&](const std::string& hook) {
    if (hook != "create") return;
    world.Destroy(&doomed);
    stage.SetParent(nullptr);
    off.SetActive(false);
  };
  for (Object* object : {&doomed, &stage, &off}) object->Add<Witness>();
  root.SetActive(true);
  // Doomed was never created, so it gets no destroy either. Stage wakes under its new parent
  // before Host is enabled, and Off stays asleep.
  EXPECT_EQ(TakeLog(), "Host.create Stage.create Stage.enable Host.enable");
  host.Get<Witness>()->act = [&](const std::string& hook) {
    // Destroy calls disable and destroy at once, but the component and this running function must
    // live on until the hook returns. "stillhere" shows that they do.
    if (hook == "update") world.Destroy(&host), Note("stillhere");
  };
  Frame(2);
  EXPECT_EQ(
      TakeLog(),
      "Host.start Stage.start Host.update Host.disable Host.destroy stillhere Stage.update Stage.late Stage.update Stage.late");
}

TEST_F(WorldTest, WhatGoesWithTheFrameMayDestroyMore) {
  Object &owner = Make("Owner"), &owned = Make("Owned");
  // The deleter runs when the last owner lets go. As the pointer is moved into the action of
  // Owner's Witness, that is when the world frees this component, so more objects are made and
  // destroyed in the middle of freeing.
  std::shared_ptr<int> end(new int, [&](const int* number) {
    delete number;
    for (int i = 0; i < 9; i++) world.Destroy(&Make("More"));
    world.Destroy(&owned);
  });
  owner.Add<Witness>().act = [end = std::move(end)](const std::string&) {};
  Ref<Object> rest = &owned;
  world.Destroy(&owner);
  Frame(2);
  EXPECT_FALSE(rest);
}

TEST_F(WorldTest, NothingIsCalledOnWhatIsGone) {
  Ref<Object> button = &Make("Button"), panel = &Make("Panel");
  Ref<Witness> clicked = &button->Add<Witness>(), listener = &panel->Add<Witness>();
  clicked->clicked.Connect(listener.Get(), [] { Note("heard"); });
  // Destroys a later listener and then the owner of the signal itself, while the signal is still
  // being sent. The third connection belongs to the destroyed listener and must be skipped.
  clicked->clicked.Connect(clicked.Get(), [&] { world.Destroy(panel), world.Destroy(button); });
  clicked->clicked.Connect(listener.Get(), [] { Note("never"); });
  listener->WaitLong().Forget();
  Frame();
  TakeLog();
  clicked->clicked();
  EXPECT_EQ(TakeLog(), "heard Panel.disable Panel.destroy uncover Button.disable Button.destroy");
  EXPECT_FALSE(listener);
  // A Ref to something destroyed can still be tested and compared, but reaching through it throws.
  EXPECT_THROW(listener->SetEnabled(true), UsedAfterEnd);
  EXPECT_TRUE(listener == listener);
  world.After(Make("Later"), 1, [] { Note("after"); });
  // Twelve frames are 1.2 s, enough for the delay of 1 s. Nothing else may be heard from the
  // destroyed objects in this time.
  Frame(12);
  EXPECT_EQ(TakeLog(), "after");
}

TEST_F(WorldTest, WhatIsBeingDestroyedWakesNothing) {
  Object& dying = Make("Dying");
  Object& other = Make("Other");
  dying.Add<Witness>().act = [&](const std::string& hook) {
    if (hook != "destroy") return;
    // Creating below a dying object gives an empty result and a logged message instead of an
    // exception.
    EXPECT_FALSE(world.Create("Child", &dying));
    EXPECT_FALSE(world.Instantiate(ReadTemplate("Witness Copy"), &dying));
    other.SetParent(&dying);
    // Neither the added component nor the switching may cause a hook, so the log ends with
    // Dying.destroy.
    dying.Add<Witness>();
    dying.Get<Witness>()->SetEnabled(false);
    dying.Get<Witness>()->SetEnabled(true);
  };
  ExpectLog("Dying takes no child Child");
  ExpectLog("Dying takes no child Copy");
  ExpectLog("Other cannot become a child of Dying");
  TakeLog();
  world.Destroy(&dying);
  Frame(2);
  EXPECT_EQ(TakeLog(), "Dying.disable Dying.destroy");
}

TEST_F(WorldTest, SwitchingOffEndsRoutinesNotTasksOrSignals) {
  Object& object = Make("A");
  Witness& witness = object.Add<Witness>();
  Signal<> shared;
  shared.Connect(witness, [] { Note("signal"); });
  witness.Blink().Forget();
  Task<> task = witness.WaitLong();
  TakeLog();
  object.SetActive(false);
  // The object is inactive here, yet its connection is still called.
  shared();
  Frame(3);
  EXPECT_EQ(TakeLog(), "A.disable signal");
  EXPECT_FALSE(task.Done());
  object.SetActive(true);
  witness.Blink().Forget();
  witness.SetEnabled(false);  // if only the component is disabled, its routines go on, but not its updates
  Frame(3);
  EXPECT_EQ(TakeLog(), "A.enable A.disable blink");
  // The component is disabled already, so switching off the object causes no further disable, but
  // it does end this routine.
  witness.Blink().Forget();
  object.SetActive(false);
  Frame(3);
  EXPECT_EQ(TakeLog(), "");
}

TEST_F(WorldTest, LookUpsSeeInterfacesInOrderOfCreation) {
  Object &a = Make("A"), &b = Make("B", &a);
  b.Add<Chest>();
  a.Add<Chest>();
  // B's chest was added first, so it is found first although B lies below A.
  EXPECT_EQ(world.First<IPriced>(), b.Get<Chest>());
  EXPECT_EQ(world.All<Witness>().size(), 2u);  // they were added because another component requires them
  EXPECT_EQ(a.Below<IPriced>()->Price(), 7);
  // Above and Below begin with the object itself.
  EXPECT_EQ(b.Above<Chest>(), b.Get<Chest>());
  b.SetActive(false);
  EXPECT_EQ(world.First<IPriced>(), a.Get<Chest>());
  EXPECT_EQ(world.First<IPriced>(true), b.Get<Chest>());
  EXPECT_EQ(a.AllBelow<Chest>().size(), 1u);
  EXPECT_EQ(world.Named("B"), nullptr);
  EXPECT_EQ(world.Named("B", true), &b);
  ExpectLog("A has a Chest already");
  a.Add<Chest>();
  // Had the second chest been added in spite of the message, Get would find it now.
  world.Destroy(a.Get<Chest>());
  EXPECT_EQ(a.Get<Chest>(), nullptr);
}

TEST_F(WorldTest, ParentsKeepPlacesAndOrder) {
  Object &a = Make("A"), &b = Make("B"), &c = Make("C");
  a.transform.SetPosition({1, 2, 3});
  a.transform.SetLocalRotation(FromEuler({0, 90, 0}));
  a.transform.SetLocalScale(2);
  b.transform.SetPosition({5, 0, 0});
  b.SetParent(&a, Keep::World);
  c.SetParent(&a);
  EXPECT_NEAR(glm::length(b.transform.position() - Vec3(5, 0, 0)), 0, 1e-4);
  EXPECT_NEAR(glm::length(c.transform.position() - Vec3(1, 2, 3)), 0, 1e-4);
  EXPECT_NEAR(glm::length(c.transform.forward() - Vec3(1, 0, 0)), 0, 1e-4);
  // The offset from A is (3, 0, 0), which turned back by 90 degrees is (0, 0, 3). With the scale
  // of 2 it would be 1.5.
  EXPECT_NEAR(glm::length(a.transform.ToLocalUnscaled({4, 2, 3}) - Vec3(0, 0, 3)), 0, 1e-4) << "though it is scaled";
  // An index beyond the end is limited to the last place, so B goes behind C.
  b.SetIndex(99);
  EXPECT_EQ(b.index(), 1);
  EXPECT_EQ(a.Child(0), &c);
  ExpectLog("cannot become a child");
  a.SetParent(&b);
  Template at = ReadTemplate("Object D  pos=3,0,0 scale=4");
  // The turn makes (0, 0, -3) of D's position and A's scale doubles it: (1, 2, 3) + (0, 0, -6) =
  // (1, 2, -3). D's own scale doesn't move it.
  EXPECT_NEAR(glm::length(world.Instantiate(at, &a)->transform.position() - Vec3(1, 2, -3)), 0, 1e-4);
  // Each Destroy takes a child out of A while its children are being walked through, and none may
  // be skipped.
  for (Object* child : a.Children()) world.Destroy(child);
  EXPECT_EQ(a.childCount(), 0u);
}

TEST_F(WorldTest, FailuresInHooksAreLoggedWithTheirPath) {
  Object &a = Make("A"), &b = Make("B", &a);
  b.Add<Witness>().act = [](const std::string& hook) {
    if (hook == "update") throw std::runtime_error("oops");
  };
  a.Add<Witness>();
  ExpectLog("Witness of A/B failed: oops");
  TakeLog();
  Frame();
  // The exception ends only B's own update. A is still updated, and B still gets its late update.
  EXPECT_EQ(TakeLog(), "B.start A.start B.update A.update B.late A.late");
}

TEST_F(WorldTest, NothingWakesBelowARefusal) {
  ExpectLog("Context of Menu failed: no binding for IShop");
  Template menu = ReadTemplate("Context Menu\n  Witness Below\n");
  Template holder = ReadTemplate("Witness Other\n");
  world.Instantiate(menu);
  world.Instantiate(holder);
  // The refusal stops the whole Menu tree, including Below, but not what is instantiated
  // afterwards.
  EXPECT_EQ(TakeLog(), "Other.create Other.enable");
}
