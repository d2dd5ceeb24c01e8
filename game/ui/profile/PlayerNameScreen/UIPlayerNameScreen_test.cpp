#include "game/ui/profile/PlayerNameScreen/UIPlayerNameScreen.h"

#include "engine/base/Threads.h"
#include "engine/device/App.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/profile/classes.h"

TEST(PlayerNameScreens, BeginAnewWhateverIsStillUnderWay) {
  Client client;
  SampleMenu::Prepare();
  RegisterProfileScreens();
  SampleMenu menu;
  Object& popup = menu.Show("PlayerNameScreen");
  auto pass = [&](double seconds) {
    for (double passed = 0; passed < seconds; passed += 0.05) {
      WaitForWorkers();
      client.world.Frame(0.05);
    }
  };
  auto openAnew = [&] {
    menu.CloseAll().Forget();
    pass(0.2);
    menu.popups().OpenPopup("PlayerNameScreen").Forget();
    pass(0.3);
  };
  Button& next = *popup.Find("Next")->Get<Button>();
  constexpr double answered = 1;  // seconds, after which the sample has answered
  popup.Get<UIPlayerNameScreen>()->OnNameEntered("Robin");
  openAnew();
  pass(answered);
  EXPECT_FALSE(next.interactable()) << "the field shows another name";

  popup.Get<UIPlayerNameScreen>()->OnNameEntered("Robin");
  pass(answered);
  ASSERT_TRUE(next.interactable());
  next.click();
  openAnew();
  EXPECT_TRUE(next.object->IsActive());
  pass(answered);
  EXPECT_TRUE(popup.Get<Canvas>()->enabled());

  App().arguments = {"--refuse"};
  popup.Get<UIPlayerNameScreen>()->OnNameEntered("Rowan");
  for (int i : {1, 2}) {
    pass(answered);
    EXPECT_TRUE(next.interactable()) << "the screen says: try again";
    if (i == 2) App().arguments.clear();
    next.click();
  }
  pass(answered);
  EXPECT_FALSE(popup.Get<Canvas>()->enabled());
}
