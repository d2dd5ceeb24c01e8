#include "game/ui/common/widgets/MenuWidgets.h"

#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Client.h"

TEST(UIPopupClose, ClosesWhenATapLandsBesideTheWindow) {
  Client client;
  RegisterClasses<UIPopupClose>();
  client.canvases.SetScreen({1600, 900});
  Ref<Object> popup = client.world.Instantiate(ReadTemplate(R"(Canvas Popup
  + HitArea
  + UIPopupClose
  Image Window  size=400,400
)"));
  auto tap = [&](Vec2 point) {
    client.input.Press(point);
    client.world.Frame(0.1);
    client.input.Release(point);
    client.world.Frame(0.1);
  };
  client.world.Frame(0.1);
  tap({800, 450});
  EXPECT_TRUE(popup->Get<Canvas>()->enabled());
  tap({100, 100});
  EXPECT_FALSE(popup->Get<Canvas>()->enabled());
}
