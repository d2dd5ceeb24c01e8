#include "game/ui/common/widgets/MenuWidgets.h"

#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Stage.h"

TEST(UIPopupClose, ClosesWhenATapLandsBesideTheWindow) {
  Stage stage;
  RegisterClasses<UIPopupClose>();
  stage.canvases.SetScreen({1600, 900});
  Ref<Object> popup = stage.world.Instantiate(ReadTemplate(R"(Canvas Popup
  + HitArea
  + UIPopupClose
  Image Window  size=400,400
)"));
  auto tap = [&](Vec2 point) {
    stage.input.Press(point);
    stage.world.Frame(0.1);
    stage.input.Release(point);
    stage.world.Frame(0.1);
  };
  stage.world.Frame(0.1);
  tap({800, 450});
  EXPECT_TRUE(popup->Get<Canvas>()->enabled());
  tap({100, 100});
  EXPECT_FALSE(popup->Get<Canvas>()->enabled());
}
