#include "game/ui/trainer/dressing/TrainerOrbitCameraController.h"

#include "engine/base/Threads.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "engine/ui/controls/Slider.h"
#include "game/figures/classes.h"
#include "game/ui/common/classes.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/trainer/classes.h"

TEST(TrainerOrbitCamera, GoesAroundTheTrainerAsFarAsTheDistanceAllows) {
  Client client;
  SampleMenu::Prepare();
  RegisterFigureClasses();
  RegisterCommonUi();
  RegisterTrainerScreens();
  SampleMenu menu;
  menu.Show("CharacterCreationScreen");
  auto frames = [&](int count) {
    while (count--) {
      WaitForWorkers();
      client.world.Frame(0.05);
    }
  };
  frames(30);
  auto& orbit = *client.world.First<TrainerOrbitCameraController>();
  auto& fingers = *client.world.First<UITrainerViewControls>();
  float whole = orbit.CurrentHeight();
  orbit.SetInstaHeightZoomRot(0.1f, 0, 0);
  EXPECT_FLOAT_EQ(orbit.CurrentHeight(), whole) << "from afar there is one height for all";
  orbit.SetInstaHeightZoomRot(5, 1, 30);
  EXPECT_GT(orbit.CurrentHeight(), whole);
  EXPECT_NEAR(orbit.CurrentAngle(), 30, 0.01f);

  PointerEvent drag;
  drag.delta = {11, 10};
  fingers.OnBeginDrag(drag);
  fingers.OnDrag(drag);
  frames(60);
  float angle = orbit.CurrentAngle();
  EXPECT_GT(angle, 31);
  EXPECT_FLOAT_EQ(orbit.CurrentNormalizedZoom(), 1);
  frames(10);
  EXPECT_NEAR(orbit.CurrentAngle(), angle, 0.1f) << "the movement dies away";

  orbit.SetDesiredHeightZoomRot(whole, 0, 0);
  frames(2);
  fingers.OnDrag(drag);
  frames(30);
  EXPECT_GT(orbit.CurrentNormalizedZoom(), 0) << "a finger has stopped the glide";

  auto& slider = *client.world.Named("ZoomSlider")->Get<Slider>();
  orbit.SetInstaHeightZoomRot(1.4f, 1, 0);
  EXPECT_EQ(slider.value(), 1);
  slider.Set(0);
  EXPECT_FLOAT_EQ(orbit.CurrentHeight(), whole);
  slider.Set(0.95f);
  EXPECT_FLOAT_EQ(orbit.CurrentHeight(), 1.4f) << "nearer to what one has looked at";

  for (const char* control : {"SetInstaRot 90", "SetInstaZoom 0.5", "MoveZoom 200", "SetInstaHeight 1.6"}) {
    std::string_view text = control;
    size_t blank = text.find(' ');
    EXPECT_TRUE(orbit.object->Call(text.substr(0, blank), text.substr(blank + 1))) << control;
  }
  EXPECT_NEAR(orbit.CurrentAngle(), 90, 0.01f);
  EXPECT_FLOAT_EQ(orbit.CurrentNormalizedZoom(), 1);
  EXPECT_FLOAT_EQ(orbit.CurrentHeight(), 1.6f);
}
