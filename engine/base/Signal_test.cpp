#include "engine/base/Signal.h"

#include "engine/testing/Testing.h"

TEST(Signal, CallsInOrderWhateverItsListenersDo) {
  std::string story;
  Signal<int> signal;
  Owner first, third, late;
  auto second = std::make_unique<Owner>();
  signal.Connect(first, [&](int n) {
    story += "a" + std::to_string(n);
    if (n == 1) {
      second.reset();                                  // this one isn't called any more
      signal.Connect(late, [&] { story += "late"; });  // this one isn't called yet
      signal(2);                                       // this call is finished before the outer one goes on
    }
  });
  signal.Connect(*second, [&] { story += "gone"; });
  signal.Connect(third, [&] { story += "c"; });
  signal(1);
  EXPECT_EQ(story, "a1a2clatec");
  signal.Disconnect(first);
  EXPECT_EQ(signal.Listeners().size(), 2u);
}

TEST(Signal, StoredListenersComeFirstAndStay) {
  std::string story;
  Signal<> signal;
  Owner owner;
  signal.Connect(owner, [&] { story += "code "; });
  signal.ConnectStored(&owner, [&] { story += "template "; });
  signal();
  signal.DisconnectAll();
  signal();
  signal.Listeners()[0]->on = false;
  signal();
  EXPECT_EQ(story, "template code template ");
}

TEST(Signal, AFailingListenerAndTheSignalsOwnEnd) {
  ExpectLog("a listener of Shop failed: oops");
  auto signal = std::make_unique<Signal<>>();
  struct Named : Owner {
    std::string LogName() const override { return "Shop"; }
  } owner;
  int calls = 0;
  signal->Connect(owner, [&] { throw std::runtime_error("oops"); });
  signal->Connect(owner, [&] { calls++, signal.reset(); });
  signal->Connect(owner, [&] { calls++; });
  (*signal)();
  EXPECT_EQ(calls, 2);
}
