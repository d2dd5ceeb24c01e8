#include "engine/ui/AlertWindow.h"

#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"

namespace {
struct Asker : Owner {
  Task<> Ask(Task<int> answer) { co_await answer; }
};
}  // namespace

TEST(AlertWindow, GoesWithWhoeverHasAsked) {
  Client client;
  auto asker = std::make_unique<Asker>();
  WaitingAlert alert{"Connection lost", "Is there a signal?", {"Try again"}, {}};
  ShowAlert(alert);
  asker->Ask(alert.answer.task()).Forget();
  client.world.Frame(0.02);
  EXPECT_TRUE(client.world.Named("Alert"));
  asker.reset();
  client.world.Frame(0.02);
  EXPECT_FALSE(client.world.Named("Alert")) << "it would stay above the game that has begun meanwhile";
}
