#include "engine/base/Task.h"

#include <string>

#include "engine/base/MainLoop.h"
#include "engine/base/Threads.h"
#include "engine/base/Turns.h"
#include "engine/testing/Testing.h"

namespace {
std::string s_story;
void Say(const std::string& word) { s_story += word + " "; }

struct Guard {
  std::string name;
  ~Guard() { Say("~" + name); }
};

struct Service : Owner {
  std::string LogName() const override { return "Shop"; }
  Task<int> Ask(int answer, int frames) {
    co_await Frames(frames);
    co_return answer;
  }
  Task<> Fail() {
    co_await NextFrame();
    throw std::runtime_error("broken");
  }
  Task<> Err() {
    co_await NextFrame();
    throw std::logic_error("wrong");
  }
};

struct Screen : Owner {
  Task<> Show(Service& service) {
    Guard guard{"cover"};
    int number = co_await service.Ask(7, 2);
    Say(std::to_string(number));
    co_await Seconds(100);
    Say("never");
  }
  Task<> Await(Task<> work) { co_await work; }
  Routine Blink() {
    Guard guard{"light"};
    while (true) {
      Say("blink");
      co_await NextFrame();
    }
  }
  Routine Hold(std::function<void()> atEnd) {
    struct AtEnd {
      std::function<void()> act;
      ~AtEnd() { act(); }
    } guard{std::move(atEnd)};
    co_await NextFrame();
  }
  Task<> EndMyself(std::unique_ptr<Screen>& self) {
    Guard guard{"self"};
    self->End();
    Say("stillhere");
    co_await NextFrame();
    Say("never");
  }
};

struct TaskTest : testing::Test {
  TaskTest() { s_story.clear(); }
  void Run(int frames = 1, double seconds = 0.1) {
    while (frames--) MainLoop::Get().RunFrame(seconds);
  }
};

Task<> WaitFor(Task<int> task, std::string name) {
  int number = co_await task;
  Say(name + std::to_string(number));
}
Task<> Catch(Task<> task) {
  try {
    co_await task;
  } catch (const std::exception& failure) {
    Say(failure.what());
  }
}
Task<> SumFinished(int count, long& sum) {
  for (int i = 0; i < count; i++) {
    int one = co_await DoneTask(1);
    sum += one;
  }
}
Task<> SayInTurn(Turns& turns, std::string name) {
  auto turn = co_await turns.Wait();
  Say(name);
  co_await NextFrame();
}
}  // namespace

TEST_F(TaskTest, EndsWithItsOwnerAndGivesBackWhatItHeld) {
  Service service;
  auto screen = std::make_unique<Screen>();
  screen->Show(service).Forget();
  Run(2);
  EXPECT_EQ(s_story, "7 ");
  screen.reset();
  EXPECT_EQ(s_story, "7 ~cover ");
  Run(3, 100);
  EXPECT_EQ(s_story, "7 ~cover ");
}

TEST_F(TaskTest, AnOwnersEndStopsItsWaitingNotTheWorkOfOthers) {
  Service service;
  auto screen = std::make_unique<Screen>();
  screen->Show(service).Forget();
  Task<int> work = service.Ask(3, 2);
  screen.reset();
  Run(2);
  EXPECT_TRUE(work.Succeeded());
  EXPECT_EQ(work.Get(), 3);
}

TEST_F(TaskTest, ARunningTaskGoesOnToItsNextWait) {
  auto screen = std::make_unique<Screen>();
  screen->EndMyself(screen).Forget();
  EXPECT_EQ(s_story, "stillhere ~self ");
  Task<> late = screen->EndMyself(screen);  // a task that starts after the end stops at its first wait
  EXPECT_TRUE(late.Done());
  Run();
}

TEST_F(TaskTest, RoutinesStopAloneTasksGoOn) {
  Service service;
  Screen screen;
  screen.Show(service).Forget();
  screen.Blink().Forget();
  screen.StopRoutines();
  Run(2);
  EXPECT_EQ(s_story, "blink ~light 7 ");
}

TEST_F(TaskTest, WhatATaskGivesBackMayEndItsOwner) {
  int ends = 0;
  Screen first, second;
  first.Hold([&] { ends++, first.End(); }).Forget();
  first.StopRoutines();
  Routine held = second.Hold([&] { ends++, second.End(); });
  held.Stop();
  EXPECT_EQ(ends, 2);
}

TEST_F(TaskTest, ManyWaitInTheirOrderAlsoForAFinishedTask) {
  Service service;
  Task<int> answer = service.Ask(5, 1);
  WaitFor(answer, "a").Forget();
  WaitFor(answer, "b").Forget();
  Run();
  WaitFor(answer, "c").Forget();
  EXPECT_EQ(s_story, "a5 b5 c5 ");
  long sum = 0;
  SumFinished(1'000'000, sum).Forget();  // the stack doesn't grow with the number of tasks
  EXPECT_EQ(sum, 1'000'000);
}

TEST_F(TaskTest, FailuresReachTheWaiterOrTheLog) {
  Service service;
  Catch(service.Fail()).Forget();
  Run();
  EXPECT_EQ(s_story, "broken ");
  ExpectLog("a task of Shop that nobody waits for failed: broken");
  service.Fail().Forget();
  Run();
}

TEST_F(TaskTest, AFailureOnlyForWhoHasGoneIsNoneUnlessItIsOurMistake) {
  Service service;
  for (auto request : {&Service::Fail, &Service::Err}) {
    Screen screen;
    screen.Await((service.*request)()).Forget();
    screen.Await(All((service.*request)())).Forget();
  }
  ExpectLog("a task of Shop that nobody waits for failed: wrong");
  Run();
}

TEST_F(TaskTest, WhoWaitsForAnEndedTaskEndsToo) {
  auto service = std::make_unique<Service>();
  Task<> waiter = WaitFor(service->Ask(1, 1), "never");
  Task<> catcher = Catch(service->Fail());
  service.reset();
  Run();
  EXPECT_TRUE(waiter.Done());
  EXPECT_FALSE(waiter.Succeeded());
  EXPECT_EQ(s_story, "the awaited task has ended ");
  Task<int> stopped = Service().Ask(1, 1);
  EXPECT_TRUE(stopped.Done());
}

TEST_F(TaskTest, WaitsFollowTheirClocks) {
  struct Case {
    const char* name;
    Wait wait;
    int frames;  // frames of 0.1 s, while time runs at half speed
  } cases[] = {{"next frame", NextFrame(), 1},         {"frames", Frames(3), 3},
               {"game time", Seconds(0.19), 4},        {"real time", RealSeconds(0.19), 2},
               {"milliseconds", Milliseconds(250), 3}, {"limit", Until([] { return false; }, 4), 4}};
  Time().scale = 0.5f;
  for (Case& c : cases) {
    struct Local {
      static Task<> Run(Wait wait) { co_await wait; }
    };
    Task<> task = Local::Run(c.wait);
    int frames = 0;
    while (!task.Done() && frames < 100) Run(), frames++;
    EXPECT_EQ(frames, c.frames) << c.name;
  }
  Time().scale = 1;
}

TEST_F(TaskTest, FirstAndAll) {
  Service service;
  Task<int> slow = service.Ask(1, 3), fast = service.Ask(2, 1);
  Task<int> first = First(slow, fast);
  Task<> both = All(slow, fast, service.Fail());
  Run();
  EXPECT_EQ(first.Get(), 1);
  EXPECT_FALSE(both.Done());
  Run(2);
  EXPECT_THROW(both.Get(), std::runtime_error);
  EXPECT_EQ(First(slow, fast).Get(), 0);
  slow.Stop();  // it has ended already, so nothing happens
}

TEST_F(TaskTest, SignalsCanBeAwaited) {
  Signal<int, std::string> sold;
  auto big = Next(sold, [](int count, const std::string&) { return count > 10; });
  sold(1, "egg");
  EXPECT_FALSE(big.Done());
  sold(11, "chest");
  sold(12, "gem");
  EXPECT_EQ(big.Get(), std::tuple(11, std::string("chest")));
  EXPECT_TRUE(sold.Listeners().empty());
}

TEST_F(TaskTest, TurnsComeOneAfterTheOther) {
  Turns turns;
  SayInTurn(turns, "a").Forget();
  Task<> gone = SayInTurn(turns, "b");
  SayInTurn(turns, "c").Forget();
  gone.Stop();
  EXPECT_EQ(s_story, "a ");
  Run();
  EXPECT_EQ(s_story, "a c ");
  Run();
  Latest latest;
  auto older = latest.Begin(), newer = latest.Begin();
  EXPECT_FALSE(older);
  EXPECT_TRUE(newer);
}

TEST_F(TaskTest, WorkersAndCompletionsAnswerOnTheMainThread) {
  Task<int> sum = OnWorker([] { return 40 + 2; });
  Task<> failing = OnWorker([] { throw std::runtime_error("no disk"); });
  ASSERT_TRUE(MainLoop::Get().RunUntil([&] { return sum.Done() && failing.Done(); }, 10));
  EXPECT_EQ(sum.Get(), 42);
  EXPECT_THROW(failing.Get(), std::runtime_error);

  Completion<int> completion;
  EXPECT_TRUE(completion.Set(1));
  EXPECT_FALSE(completion.Set(2));
  EXPECT_EQ(completion.task().Get(), 1);
  Task<int> forgotten = Completion<int>().task();
  EXPECT_TRUE(forgotten.Done());
  EXPECT_THROW(forgotten.Get(), Ended);
}
