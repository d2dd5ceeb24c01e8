/*
 * Tests the Animator on small templates, frame by frame. Teller hooks and Chest operations append
 * to s_told whatever is called, and Frame steps the world and returns that text, emptying it for
 * the next check. Through s_act a test can step in from within a hook or a call, to replace,
 * destroy or switch off things in the middle of a step. The fixture clears both globals, because
 * they outlive a single test.
 */
#include "engine/animation/Animator.h"

#include "engine/animation/Animation.h"
#include "engine/animation/StateHook.h"
#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "engine/testing/Testing.h"

namespace {
std::string s_told;
std::function<void(const std::string& hook, Animator&)> s_act;
std::string Told() { return std::exchange(s_told, {}); }

/// Writes down which of its functions are called, and then does what the test wants.
class Teller : public StateHook {
 public:
  std::string word;
  int visits = 0;
  Signal<>* signal = nullptr;

  // The word appears only if the task survives until the next frame. The test that starts it
  // expects never to read it.
  Task<> WaitLong() {
    co_await NextFrame();
    s_told += "waited ";
  }

 protected:
  void OnEnter(Animator& animator) override {
    visits++;
    Tell(">" + word, animator);
  }
  void OnFrame(Animator& animator) override { Tell(word, animator); }
  void OnExit(Animator& animator) override { Tell(word + ">", animator); }
  // Writes first and acts afterwards, since the act may destroy this hook; nothing here touches a
  // member after it.
  void Tell(const std::string& hook, Animator& animator) {
    s_told += hook + " ";
    if (s_act) s_act(hook, animator);
  }
  COMPONENT(Teller, StateHook, FIELDS(word))
};

/// Has functions that clips can call.
class Chest : public Component {
 public:
  void Open() { Say("open"); }
  void Say(std::string word) {
    s_told += word + "! ";
    if (s_act) s_act(word, *object->Get<Animator>());
  }
  COMPONENT(Chest, Component, CALLS(Open, Say))
};

struct AnimatorTest : testing::Test {
  World world;
  AnimatorTest() {
    RegisterAnimation();
    RegisterClasses<Teller, Chest>();
    s_told.clear();
    s_act = nullptr;
  }
  Animator& Build(std::string_view text) { return *world.Instantiate(ReadTemplate(text))->Get<Animator>(); }
  std::string Frame(int count = 1, double seconds = 0.1) {
    while (count--) world.Frame(seconds);
    return Told();
  }
};

// Two states that follow one switch: turning Done on leads from A to B at once, and turning it off
// leads back with a blend.
const char* const tutorial = R"(Chest Box
  + Animator  machine=First
  Object Lid
machine First
  bool Done
  A
    + Teller  word=a
    -> B  Done=yes
  B
    + Teller  word=b
    -> A  Done=no blend=0.25
)";
// Without a machine both clips are states, and Idle is the first. The calls lie inside the clips
// and, for Open, exactly at the end.
const char* const chest = R"(Chest Box
  + Animator  clips=[Idle Open]
  Object Lid  pos=1,2,3
clip Idle  loop=yes length=1
  Lid.turn  0=0 1=90
  Say(tick)  at=0.25
clip Open  length=0.5
  Lid.y  0=2 0.5=4 ease=inQuad
  Lid.scale  0=1 0.5=3
  Say(half)  at=0.25
  Open  at=0.5
)";
}  // namespace

TEST_F(AnimatorTest, HooksComeInTheirOrder) {
  Animator& animator = Build(tutorial);
  // The first frame only enters a state; OnFrame begins with the second.
  EXPECT_EQ(Frame(2), ">a a ");
  animator.Set("Done", true);
  EXPECT_EQ(animator.State().state, "A");  // B begins only in the next step
  EXPECT_EQ(Frame(2), "a> >b b ");
  animator.Set("Done", false);
  EXPECT_EQ(Frame(), "b> >a ");
  EXPECT_EQ(animator.Blending(), 0.25f);
  EXPECT_EQ(Frame(), "a ");  // B is still being blended out
  EXPECT_EQ(animator.Blending(), 0.25f);
  // The blend takes 0.25 seconds, so after two more tenths it is over.
  Frame(2);
  EXPECT_EQ(animator.Blending(), 0);
  EXPECT_EQ(animator.object->All<Teller>()[0]->visits, 2);  // both visits have the same hook
}

TEST_F(AnimatorTest, AMachineMayBeReplacedAnywhere) {
  // The machine comes from an animator that is thrown away at once; the asset held here keeps it
  // usable.
  Asset<Machine> second = Build("Animator Other  machine=Second\nmachine Second\n  C\n    + Teller  word=c\n").machine();
  world.Destroy(world.Named("Other"));
  struct Case {
    const char* where;
    const char* told;
  };
  // Each case replaces the machine at another point. For "a>" the third frame leaves A and
  // replaces it there, so B is never entered, and C begins in the fourth. For "call" the second
  // frame gets no "a", because the clip's call comes before that hook.
  for (const Case& c : {Case{">a", ">a >c c c "},
                        {"a", ">a a >c c "},
                        {"a>", ">a a a> >c "},
                        {">b", ">a a a> >b >c "},
                        {"call", ">a call! >c c "}}) {
    bool calls = c.where == std::string("call");
    Animator& animator =
        Build(tutorial + std::string(calls ? "  layer Other\n    Calls\nclip Calls\n  Say(call)  at=0.05\n" : ""));
    Signal<> signal;
    s_act = [&](const std::string& hook, Animator& replaced) {
      if (hook != c.where) return;
      Teller& teller = *replaced.object->Get<Teller>();
      teller.WaitLong().Forget();
      // Neither "heard" nor "waited" is in any expected text: a replaced machine's hook must get
      // no more signals, and its tasks must not go on.
      signal.Connect(teller, [] { s_told += "heard "; });
      replaced.SetMachine(second);
      signal();
    };
    std::string told = Frame(2);
    // The cases that wait for A's exit or B's entry haven't come yet, and need the switch to get
    // there.
    if (animator.machine() != second) animator.Set("Done", true);
    told += Frame(2);
    EXPECT_EQ(told, c.told) << c.where;
    world.Destroy(animator.object);
  }
}

TEST_F(AnimatorTest, ObjectsMayVanishInMidAnimation) {
  // Open leads back to itself, so it is entered, left and entered again, while its movement and
  // calls come from the chest's own clip.
  Asset<Machine> endless =
      Build("Animator Other  machine=M\nmachine M\n  Open\n    + Teller  word=x\n    -> Open  blend=0.2\n").machine();
  world.Destroy(world.Named("Other"));
  for (const char* where : {">x", "x", "x>", "half", "open"})
    for (const std::string what : {"Box", "Lid", "Animator"}) {
      Animator& animator = Build(chest);
      animator.SetMachine(endless);
      bool done = false;
      s_act = [&](const std::string& hook, Animator& shown) {
        // The exchange runs only for the hook looked for, so the deed is done once, and `done`
        // proves that the hook came.
        if (hook != where || std::exchange(done, true)) return;
        if (what == "Animator")
          world.Destroy(&shown);
        else
          world.Destroy(world.Named(what));
      };
      // 1.5 seconds are enough for the half-second clip to reach its calls, its end and its next
      // start.
      Frame(15);
      EXPECT_TRUE(done) << where;
      if (Object* box = world.Named("Box")) world.Destroy(box);
    }
}

TEST_F(AnimatorTest, ObjectsMaySwitchThemselvesOffInMidAnimation) {
  for (const char* where : {">a", "a", "a>", ">b", "call"}) {
    Animator& animator =
        Build(tutorial + std::string("  layer Other\n    Calls\n      + Teller  word=c\nclip Calls\n  Say(call)  at=0.15\n"));
    s_act = [&](const std::string& hook, Animator& shown) {
      if (hook == where) shown.object->SetActive(false);
    };
    Frame(2);
    animator.Set("Done", true);
    Frame(2);
    EXPECT_FALSE(animator.object->IsActive()) << where;
    // Otherwise the hook would switch the object off again as soon as it restarts.
    s_act = nullptr;
    animator.object->SetActive(true);
    // Done is still on, but the first frame after a restart only enters the first state of each
    // layer.
    EXPECT_EQ(Frame(1), ">a >c ") << where;
    world.Destroy(animator.object);
  }
}

TEST_F(AnimatorTest, ClipsMoveCallAndBlend) {
  Animator& animator = Build(chest);
  Object& lid = *animator.object->Child("Lid");
  // This frame starts the clip at 0. Three more bring it to 0.3 seconds, past the tick at 0.25,
  // and turn the lid by 90 * 0.3 = 27 degrees.
  Frame(1);
  EXPECT_EQ(Frame(3), "tick! ");
  EXPECT_NEAR(ToEuler(lid.transform.localRotation()).z, 27, 0.01);
  EXPECT_EQ(Frame(1, 2.4), "");  // a frame counts as a third of a second at most
  animator.speed = 10;
  // From 0.633 the clock moves on by 0.3 * 10 = 3 seconds, and passes the tick at 1.25, 2.25 and
  // 3.25.
  EXPECT_EQ(Frame(1, 0.3), "tick! tick! tick! ");
  EXPECT_NEAR(animator.State().share, 3.633, 0.001);
  animator.speed = 1;

  Task<> opened = animator.PlayToEnd("Open");
  // One frame starts Open and two play 0.2 of its 0.5 seconds. The share 0.4 eases to 0.16 for the
  // height, while the scale grows evenly to 1 + 2 * 0.4 = 1.8.
  EXPECT_EQ(Frame(3), "");
  EXPECT_NEAR(lid.transform.localPosition().y, 2 + 2 * 0.16, 1e-4);
  EXPECT_NEAR(lid.transform.localScale().x, 1.8, 1e-4);
  EXPECT_EQ(lid.transform.localRotation(), Quat(1, 0, 0, 0));  // the clip doesn't turn it, so it is as it was before
  EXPECT_FALSE(opened.Done());
  // The step ends exactly at 0.5, and a call that lies on the clip's end must still be made.
  EXPECT_EQ(Frame(1, 0.3), "half! open! ");
  EXPECT_TRUE(opened.Succeeded());
  EXPECT_EQ(animator.State().share, 1);
  Frame(1);
  lid.transform.SetLocalPosition({7, 7, 7});  // the clip has ended, so others may move it now
  Frame(1);
  EXPECT_EQ(lid.transform.localPosition(), Vec3(7, 7, 7));
}

TEST_F(AnimatorTest, WhoeverWaitsForTheEndIsNeverForgotten) {
  Animator& animator = Build(chest);
  auto play = [&] {
    Task<> task = animator.PlayToEnd("Open");
    Frame(2);
    EXPECT_FALSE(task.Done());
    return task;
  };
  Task<> again;
  bool asked = false;
  // Asks for the same state while it is playing: the first wait has to end, and the new one must
  // last for a whole new visit.
  s_act = [&](const std::string& word, Animator& shown) {
    if (word == "half" && !std::exchange(asked, true)) again = shown.PlayToEnd("Open");
  };
  Task<> first = play();
  Frame(4);
  EXPECT_TRUE(asked && first.Done());
  EXPECT_FALSE(again.Done());
  Frame(4);
  EXPECT_TRUE(again.Done());

  Task<> other = play();
  animator.Play("Idle");
  EXPECT_TRUE(other.Done());
  Task<> disabled = play();
  animator.SetEnabled(false);
  EXPECT_TRUE(disabled.Done());
  // A switched-off animator would never reach the end, so the task is done from the start.
  EXPECT_TRUE(animator.PlayToEnd("Open").Done());
  animator.SetEnabled(true);
  Task<> replaced = play();
  // Without a machine the clips become the states again, which is why Open can still be played
  // below.
  animator.SetMachine({});
  EXPECT_TRUE(replaced.Done());
  Task<> gone = play();
  world.Destroy(animator.object);
  EXPECT_TRUE(gone.Done());
}

TEST_F(AnimatorTest, LayersStandOverEachOther) {
  Animator& animator = Build(R"(Object Monster
  + Animator  machine=Moves clips=[Idle Damage]
  Object Body  pos=0,1,0
machine Moves
  bool Dead
  number Hurry=2 Cue
  Idle  speed=Hurry
  Count  clip=Rise time=Cue
  any
    -> Count  Dead=yes
  layer Effects
    Nothing
    Damage
      -> Nothing  blend=0.2
clip Rise  length=9
  Body.y  0=0 1=1
clip Idle  loop=yes length=1
  Body.x  0=0 1=1
  Body.scale  0=1 1=2
clip Damage  length=0.2
  Body.x  0=5 0.2=5
)");
  const Transform& body = animator.object->Child("Body")->transform;
  Frame(2);
  // Hurry doubles the speed: a tenth of a second counts as 0.2.
  EXPECT_NEAR(body.localPosition().x, 0.2, 1e-4);
  animator.Play("Damage", 1);
  Frame(2);
  EXPECT_NEAR(body.localPosition().x, 5, 1e-4);
  // Damage has no track for the scale, so the lower layer still shows through: 1 + 0.6.
  EXPECT_NEAR(body.localScale().x, 1.6, 1e-4);
  Frame(2);  // it has ended and gone back halfway
  EXPECT_EQ(animator.State(1).state, "Nothing");
  // Idle has meanwhile come to 1.0 and wrapped to 0, and half of the 0.2 second blend is over.
  EXPECT_NEAR(body.localPosition().x, (5 + 0) / 2.f, 1e-4);
  animator.Set("Dead", true);
  animator.Set("Cue", 0.05f);
  Frame(2);
  EXPECT_EQ(animator.State().state, "Count");
  // Cue sets the place as a share of the clip: 0.05 of 9 seconds is 0.45, where the height is 0.45
  // too.
  EXPECT_NEAR(body.localPosition().y, 0.45, 1e-4);
  ExpectLog("has no parameter Alive");
  ExpectLog("has no state Jump");
  animator.Set("Alive", true);
  animator.Play("Jump");
}

TEST_F(AnimatorTest, SwitchedOffObjectsBeginAnew) {
  Animator& animator = Build(tutorial);
  animator.Set("Done", true);
  EXPECT_EQ(Frame(3), ">a a> >b b ");
  animator.object->SetActive(false);
  animator.object->SetActive(true);
  EXPECT_EQ(Frame(1), ">a ");
  animator.object->SetActive(false);
  animator.Play("B");  // called while the object is off
  animator.object->SetActive(true);
  // The request made while the object was off replaces the first state, and as Done is still on, B
  // isn't left again.
  EXPECT_EQ(Frame(2), ">b b ");
}

// Reading must not stop at the first mistake: one exception lists them all in the order of the
// text, with several for the same row where needed.
TEST_F(AnimatorTest, MistakesInClipsAndMachines) {
  try {
    ReadTemplate(R"(Chest Box
  + Animator  machine=M clips=[C]
  Object Lid
clip C  size=3
  Lit.scale  0=1
  Lid.colour  0=1
  Lid.x  0=1 0.5=a 0.2=3
  Shut  at=1
  Open(3)  at=soon
machine M
  bool Done
  A  clip=Nothing speed=Fast
    + Chest
    + Teller  word=x sound=y
    -> C  Dune=yes
  -> A
)",
                 "Box");
    FAIL() << "it has mistakes";
  } catch (const std::exception& failure) {
    EXPECT_EQ(std::string(failure.what()), R"(Box.template:4: size: means nothing here
Box.template:5: no object Lit
Box.template:6: Lid.colour: there is no such member to move
Box.template:7: 0.5=a: expected a number, not a
Box.template:7: 0.2=3: each time must be later than the one before
Box.template:8: nothing here or above offers Shut
Box.template:9: Open: takes no argument
Box.template:9: at: expected a number, not soon
Box.template:12: nothing at the address "Nothing"
Box.template:12: speed: expected a number, not Fast
Box.template:13: no StateHook Chest
Box.template:14: Teller has no sound
Box.template:15: Dune: no such parameter
Box.template:15: no state C)");
  }
}
