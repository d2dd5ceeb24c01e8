#include "game/ui/framework/registry/ScreenCheck.h"

#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "engine/ui/Label.h"
#include "game/ui/framework/registry/RegisterScreen.h"
#include "game/ui/framework/registry/SampleMenu.h"

namespace {
struct FaultyScreen : Screen {
  Ref<Label> title, missing;
  COMPONENT(FaultyScreen, Screen, FIELDS(title, missing))
};
}  // namespace

TEST(ScreenChecks, FindWhatPlayersWouldStumbleOver) {
  Client client;
  SampleMenu::Prepare();
  RegisterScreen<FaultyScreen>("FaultyScreen");
  Ref<Object> root = client.world.Instantiate(ReadTemplate(R"(Canvas Root
  FaultyScreen Screen  at=fill title=Fits
    Label Fits  size=400,60 fontSize=40 text="Short"
    Label Cut  size=200,50 fontSize=40 lines=1 text="Much too long for this room"
    Label Tiny  size=400,60 fontSize=14 text="Short"
    Button Small  size=200,50
    Button Padded  size=200,50
      HitArea  at=fill margin=0,-45,0,-45
    Button Large  size=200,140
      + CustomButton
)"));
  client.world.Frame(0.1);
  EXPECT_EQ(FindScreen("FaultyScreen")->Unset(*root->Child("Screen")), std::vector<std::string>{"FaultyScreen.missing"});
  EXPECT_EQ(FindScreen("FaultyScreen")->Unset(*root->Find("Fits")), std::vector<std::string>{"FaultyScreen itself"});
  std::vector<std::string> unreadable = UnreadableTexts(), small = SmallTargets();
  ASSERT_EQ(unreadable.size(), 2u);
  EXPECT_NE(unreadable[0].find("Cut cuts off"), std::string::npos);
  EXPECT_NE(unreadable[1].find("Tiny is too small"), std::string::npos);
  EXPECT_FALSE(MixedTexts().empty()) << "all of them lie in the middle";
  EXPECT_EQ(small, std::vector<std::string>{root->Find("Small")->LogName()});
  EXPECT_EQ(SilentTargets(), (std::vector<std::string>{root->Find("Small")->LogName(), root->Find("Padded")->LogName()}));
  std::erase_if(RegisteredScreens(), [](const RegisteredScreen& screen) { return screen.address == "FaultyScreen"; });
}
