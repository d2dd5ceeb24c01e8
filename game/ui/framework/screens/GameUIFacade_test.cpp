#include "game/ui/framework/screens/GameUIFacade.h"

#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/base/GameEvents.h"
#include "game/ui/framework/registry/SampleMenu.h"

namespace {
struct CountingQueue : Owner, IRewardEventQueue {
  int runs = 0;
  void SetRewardEventListener(Ref<IRewardQueueListener>) override {}
  void ProcessPendingPlayerDataEvents() override { runs++; }
  void PushEvent(PlayerDataChangedEvent) override {}
  int Pending(PlayerDataChangedEvent::DataType) const override { return 0; }
  void RegisterProcessor(PlayerDataChangedEvent::DataType, Ref<IRewardFxProcessor>) override {}
  void UnregisterProcessor(PlayerDataChangedEvent::DataType) override {}
};
}  // namespace

TEST(GameUIFacades, FillModelsAndPlayRewardsOnceTheirWindowHasEnded) {
  Client client;
  SampleMenu menu;
  GameUIFacade& facade = dynamic_cast<GameUIFacade&>(*menu.injector().Get<IGameUIFacade>());
  Owned<CountingQueue> queue = Make<CountingQueue>();
  facade.SetRewardQueue(queue);

  Friend mira;
  mira.DisplayName = "Mira";
  facade.OpenInviteToBattlePopup(mira);
  EXPECT_EQ(menu.injector().Get<UIFriendPopupModel>()->Friend.DisplayName, "Mira");
  for (int i = 0; i < 5; i++) client.world.Frame(0.02);

  facade.TriggerRewardQueue().Forget();
  facade.TriggerRewardQueue().Forget();
  client.world.Frame(0.02);
  EXPECT_EQ(queue->runs, 0);
  GameEvents().OnEggWindowEndedEvent();
  GameEvents().OnRewardsWindowEndedEvent();
  client.world.Frame(0.02);
  EXPECT_EQ(queue->runs, 2);
}
