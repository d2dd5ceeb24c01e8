// Objects whose hooks, tasks and listeners destroy, move, switch and make others at random. Nothing may be called on a destroyed
// one. Sanitizers find out if something is.
#include "engine/base/Random.h"
#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "engine/testing/Testing.h"

namespace {
// Shared by all choices below and set anew for each seed.
Random s_dice;
// Counts the calls of DoAnything that are under way, since its acts set off hooks that call it
// again.
int s_depth = 0;
void DoAnything();

// As a local of a coroutine it acts when the coroutine finishes, and also when it is destroyed
// while it waits.
struct AtEnd {
  ~AtEnd() { DoAnything(); }
};

/// Checks that its hooks are called in a possible order.
class Imp : public Component {
 public:
  Signal<> told;
  void Tell() { DoAnything(); }
  Task<> Work() {
    AtEnd guard;
    co_await NextFrame();
    DoAnything();
    co_await EndOfFrame();
    DoAnything();
  }
  Routine Blink() {
    AtEnd guard;
    co_await NextFrame();
    DoAnything();
  }
  // The other task is a parameter held by value, so it stays in this coroutine's frame during the
  // wait.
  Task<> WaitFor(Task<> other) {
    AtEnd guard;
    co_await other;
  }

 protected:
  void OnCreate() override {
    told.Connect(this, [] { DoAnything(); });
    Step(New, Asleep);
  }
  void OnEnable() override { Step(Asleep, Awake); }
  void OnStart() override {
    // Fails on a second start, even after the imp was disabled and enabled again.
    EXPECT_FALSE(std::exchange(m_started, true));
    Step(Awake, Awake);
  }
  void OnUpdate(float) override { Update(); }
  void OnLateUpdate(float) override { Update(); }
  void OnDisable() override { Step(Awake, Asleep); }
  void OnDestroy() override { Step(Asleep, Gone); }

 private:
  // OnCreate leads from New to Asleep, OnEnable and OnDisable go between Asleep and Awake, and
  // OnDestroy leads from Asleep to Gone. An imp that is awake must therefore be disabled before it
  // is destroyed.
  enum State { New, Asleep, Awake, Gone } m_state = New;
  bool m_started = false;
  void Step(State from, State to) {
    EXPECT_EQ(m_state, from);
    // Must be set before DoAnything, which may disable or destroy this same imp and so call the
    // next hook at once.
    m_state = to;
    DoAnything();
  }
  void Update() {
    EXPECT_TRUE(m_started);
    EXPECT_EQ(m_state, Awake);
    if (s_dice.Whole(0, 3) == 0) DoAnything();
  }
  COMPONENT(Imp, Component, FIELDS(told) CALLS(Tell))
};
class EarlyImp : public Imp {
 public:
  static constexpr int order = -5;
  COMPONENT(EarlyImp, Imp)
};
class NeedyImp : public Imp {
 public:
  using Required = Neighbours<EarlyImp>;
  COMPONENT(NeedyImp, Imp)
};

template <class T> T* AnyOf(const std::vector<T*>& list) {
  return list.empty() ? nullptr : list[size_t(s_dice.Whole(0, int(list.size()) - 1))];
}

// Each case returns straight after its act, because the imp may be gone by then.
void DoTo(Imp& imp) {
  switch (s_dice.Whole(0, 7)) {
    case 0: return imp.world().Destroy(&imp);
    case 1: return imp.SetEnabled(!imp.enabled());
    case 2: return imp.told();
    case 3: return imp.StopRoutines();
    case 4: return imp.Blink().Forget();
    case 5: return imp.Work().Forget();
    case 6: return imp.Work().Stop();
    default: return imp.WaitFor(imp.Work()).Forget();
  }
}

void DoTo(Object& object, Object* other, bool isFull) {
  // Read at the first use, when the test has already registered the classes it names.
  static const Template family =
      ReadTemplate("Imp A  told=Tell\n  EarlyImp B  told=A.Tell\n    NeedyImp C  active=no\n  Imp D  enabled=no\n");
  World& world = object.world();
  // A full world gets cases 0 to 4, which add nothing. Otherwise 7 and 8 both make a family, two
  // chances in nine.
  switch (s_dice.Whole(0, isFull ? 4 : 8)) {
    case 0: return world.Destroy(&object);
    case 1: return object.SetActive(!object.activeSelf());
    case 2: return object.SetParent(other, Keep::World);
    case 3: return object.SetParent(nullptr);
    case 4: return object.SetIndex(s_dice.Whole(0, 5));
    case 5: return (void)object.Add<NeedyImp>();
    case 6: return world.After(object, 0.02, DoAnything);
    default: return (void)world.Instantiate(family, &object);
  }
}

void DoAnything() {
  // Calls at depth 0 to 3 act and a fifth one inside them returns, which ends the recursion.
  if (s_depth > 3) return;
  s_depth++;
  std::vector<Imp*> imps = TheWorld().All<Imp>(true);
  // Both can be the same imp, so an object may be told to become its own child.
  Imp *imp = AnyOf(imps), *other = AnyOf(imps);
  if (!imp)
    TheWorld().Create("Imp")->Add<Imp>();
  else if (s_dice.Whole(0, 1))
    DoTo(*imp);
  else
    DoTo(*imp->object, other->object, imps.size() > 40);
  s_depth--;
}
}  // namespace

TEST(Chaos, NothingIsCalledOnWhatIsGone) {
  RegisterClasses<Imp, EarlyImp, NeedyImp>();
  ExpectLog("it is being destroyed");
  ExpectLog("cannot become a child of");
  for (uint64_t seed = 0; seed < 10; seed++) {
    s_dice = Random{seed};
    World world;
    for (int frame = 0; frame < 50; frame++) {
      // Acts once between frames. The hooks and tasks that Frame runs add their own acts in the
      // middle of one.
      DoAnything();
      world.Frame(0.03);
    }
  }
}
