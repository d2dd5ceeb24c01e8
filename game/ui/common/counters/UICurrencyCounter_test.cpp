#include "game/ui/common/counters/UICurrencyCounter.h"

#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/base/Injector.h"

TEST(UICurrencyCounters, EndAtTheTrueBalanceWhateverComesMeanwhile) {
  Client client;
  RegisterClasses<UICurrencyCounter>();
  Injector injector("test");
  Owned<UserData> player = Make<UserData>();
  injector.Bind(player);
  injector.BindAs<IRewardEventQueue>(nullptr);
  player->InitializeCurrencies(1500, 0, 0);
  Ref<Object> root = client.world.Instantiate(ReadTemplate(R"(Canvas Root
  Label Gold  size=200,50
    + UICurrencyCounter  currency=GOLD text=Gold
)"),
                                              nullptr, [&](Object& made) { injector.InjectAllComponents(made); });
  UICurrencyCounter& counter = *root->Below<UICurrencyCounter>();
  auto shown = [&] { return root->Below<Label>()->text(); };
  EXPECT_EQ(shown(), "1 500");
  counter.Hold(500);  // a reward flies to the counter
  EXPECT_EQ(shown(), "1 000");
  player->SetGold(player->Gold() - 700);  // meanwhile the player buys something
  EXPECT_EQ(shown(), " 300");
  counter.Arrive(200);
  EXPECT_EQ(shown(), " 500");
  counter.Arrive(900);
  EXPECT_EQ(shown(), " 800");
}
