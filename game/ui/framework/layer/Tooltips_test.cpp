#include "game/ui/framework/layer/Tooltips.h"

#include "engine/base/Threads.h"
#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "engine/ui/Label.h"
#include "game/ui/framework/registry/SampleMenu.h"

TEST(Tooltips, OpenBesideTheirWidgetAndGoWithTheNextTap) {
  Client client;
  SampleMenu menu;
  Ref<Object> root = client.world.Instantiate(ReadTemplate(R"(Canvas Root  reference=0,0
  Button Low  at=bottomLeft pos=20,20 size=100,100 click=ShowCustomText(Hello)
    + ShowTooltip
  Button High  at=topRight pos=-20,-20 size=100,100 click=ShowCustomText(Bye)
    + ShowTooltip  positionMode=left
)"));
  auto frames = [&](int count) {
    for (int i = 0; i < count; i++) {
      WaitForWorkers();
      client.world.Frame(0.02);
    }
  };
  auto tap = [&](Vec2 point) {
    client.input.Press(point);
    client.input.Release(point);
    frames(6);
  };
  auto shown = [&] {
    std::string texts;
    for (Tooltip* bubble : client.world.All<Tooltip>()) texts += bubble->object->Below<Label>()->text();
    return texts;
  };
  frames(2);
  tap({70, 70});
  ASSERT_EQ(shown(), "Hello");
  Object& bubble = *client.world.All<Tooltip>().front()->object;
  EXPECT_NEAR(bubble.transform.position().x, 70, 0.1);
  EXPECT_NEAR(bubble.transform.position().y, 120, 0.1);
  EXPECT_GT(bubble.Find("Bubble")->rect()->Corners()[0].x, 0);  // was moved so that it is inside the screen
  tap({70, 70});
  EXPECT_EQ(shown(), "");
  tap({70, 70});
  tap({1210, 650});
  EXPECT_EQ(shown(), "Bye");
  tap({600, 300});
  EXPECT_EQ(shown(), "");
  tap({70, 70});
  client.input.KeyDown({KeyCode::Escape});  // a phone's "back"
  client.input.KeyUp(KeyCode::Escape);
  frames(2);
  EXPECT_EQ(shown(), "");
  tap({70, 70});
  root->SetActive(false);  // this hides the tooltip's widget
  frames(2);
  EXPECT_EQ(shown(), "");
}
