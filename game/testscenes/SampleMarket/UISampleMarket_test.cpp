#include "game/testscenes/SampleMarket/UISampleMarket.h"

#include "engine/base/Threads.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "engine/ui/controls/Button.h"
#include "game/data/LocalizationManager.h"
#include "game/testscenes/classes.h"
#include "game/ui/framework/registry/SampleMenu.h"

TEST(UISampleMarkets, FilterAndSellTheirGoods) {
  Client client;
  SampleMenu menu;
  RegisterTestScenes();
  Object& screen = menu.Show("SampleMarket");
  auto cells = [&] { return screen.AllBelow<SampleGoodsCell>().size(); };
  EXPECT_GT(cells(), 3u);
  screen.Get<UISampleMarket>()->Filter("gold");
  EXPECT_EQ(cells(), 1u);
  auto toastAfter = [&](const std::string& goods) {
    screen.Find(goods)->Get<Button>()->click();
    std::string shown;
    for (int i = 0; i < 40; i++) {
      WaitForWorkers();
      client.world.Frame(0.1);
      for (Toast* toast : client.world.All<Toast>()) shown = toast->object->Below<Label>()->text();
    }
    return shown;
  };
  EXPECT_EQ(toastAfter("Gold ring"), "Gold ring is yours!");
  screen.Get<UISampleMarket>()->Filter("rainbow");
  ExpectLog("it is gone");
  EXPECT_EQ(toastAfter("Rainbow egg"), GetLocalizedValue("service_failed"));
  screen.Get<UISampleMarket>()->Filter("?");
  EXPECT_EQ(cells(), 0u);
  EXPECT_TRUE(screen.Find("Nothing")->IsActive());
}
