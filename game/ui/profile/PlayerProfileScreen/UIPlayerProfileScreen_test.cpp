#include "game/ui/profile/PlayerProfileScreen/UIPlayerProfileScreen.h"

#include "engine/base/Threads.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "engine/ui/controls/Button.h"
#include "game/figures/classes.h"
#include "game/ui/common/classes.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/profile/classes.h"

namespace {
using Profile = std::optional<PlayerProfileData>;

/// Answers when the test says so.
struct LateProfiles : Owner, IPlayerProfileService {
  std::map<std::string, std::vector<Completion<Profile>>> asked;
  Task<Profile> RetrieveProfileData(std::string playerId) override { return asked[playerId].emplace_back().task(); }
};
}  // namespace

TEST(PlayerProfileScreens, ShowWhomOneHasAskedForLast) {
  Client client;
  SampleMenu::Prepare();
  RegisterFigureClasses();
  RegisterCommonUi();
  RegisterProfileScreens();
  SampleMenu menu;
  LateProfiles service;
  menu.injector().BindAs<IPlayerProfileService>(&service);
  PlayerProfileController controller;
  menu.injector().Inject(controller);
  menu.injector().Bind(&controller);
  auto frames = [&] {
    for (int i = 0; i < 3; i++) {
      WaitForWorkers();
      client.world.Frame(0.05);
    }
  };
  Object* screen = nullptr;
  auto open = [&](const char* id) {
    auto& model = *menu.injector().Get<UIPlayerProfileDataTask>();
    model.playerId = id;
    model.Task = controller.RetrievePlayerProfile(id);
    screen = &menu.Show("PlayerProfileScreen");
  };
  auto answer = [&](const std::string& id, bool isThere) {
    PlayerProfileData profile;
    profile.playerId = profile.userName = id;
    service.asked[id].back().Set(isThere ? Profile(profile) : Profile());
    frames();
  };
  auto shown = [&]() -> std::string {
    for (const char* state : {"Waiting", "Failed"})
      if (screen->Find(state)->IsActive()) return state;
    return screen->Find("Name")->Get<Label>()->text();
  };

  open("ann");
  menu.CloseAll().Forget();
  frames();
  open("ben");
  answer("ann", true);
  EXPECT_EQ(shown(), "Waiting") << "it isn't hers that was asked for last";
  answer("ben", false);
  EXPECT_EQ(shown(), "Failed");
  screen->Find("Failed")->Find("Way")->Get<Button>()->click();
  answer("ben", true);
  EXPECT_EQ(shown(), "ben");
}
