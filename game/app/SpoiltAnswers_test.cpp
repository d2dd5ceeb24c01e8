// Between client and backend somebody leaves out, empties or retypes one member after the other of the answer that tells all
// about the player. Whatever the client makes of it: all that is stored for the player stays, and the next healthy start shows
// it.
#include "game/app/ClientTest.h"
#include "game/data/MainMenuManager.h"
#include "game/records/TextCodec.h"

namespace {
using Path = std::vector<size_t>;  // which member of which member

struct SpoiltAnswersTest : ClientTest {
  std::string answer;  // the last true one of the call that is looked at

  SpoiltAnswersTest() { MainMenuManager::ClearLoadingProgress(); }

  /// At the menu, or where an alert asks whether to try again.
  bool Arrive() {
    return FramesUntil([] { return MainMenuManager::DataRetrieved || !WaitingAlerts().empty(); });
  }
  void StartAgain() {
    WaitingAlerts().clear();
    MainMenuManager::ClearLoadingProgress();
    GameManager::Instance()->RestartGame();
  }
  Ref<UserData> player() { return ProjectContext::Instance().injector().Get<UserData>(); }
  LocalPlayer& stored() { return *localWorld->backend.players.Find(player()->PlayerId); }

  /// All places down to the values of records; below them is their text.
  static void Places(const Json& json, Path& path, std::vector<Path>& places) {
    if (path.size() > 5) return;
    for (size_t i = 0; i < json.members().size(); i++) {
      path.push_back(i);
      places.push_back(path);
      Places(json.members()[i].value, path, places);
      path.pop_back();
    }
  }
  static Json Spoil(const Json& json, std::span<const size_t> path, int how) {
    Json::Members members = json.members();
    if (path.empty() || path[0] >= members.size()) return json;
    Json& value = members[path[0]].value;
    if (path.size() > 1)
      value = Spoil(value, path.subspan(1), how);
    else if (how == 0)
      members.erase(members.begin() + ptrdiff_t(path[0]));
    else if (how == 1)
      value = value.IsObject() ? Json::Object() : value.IsList() ? Json::List() : value.IsText() ? Json("") : Json();
    else
      value = value.IsText() ? Json::List({1}) : Json("?");
    return Json(std::move(members));
  }
};
}  // namespace

TEST_F(SpoiltAnswersTest, CostThePlayerNothing) {
  Start();
  ASSERT_TRUE(Arrive());
  LocalPlayer& owner = stored();
  localWorld->backend.Grant(owner, "Monster_1");
  owner.data["Teams"].Value = R"([{"name":"Storm"}])";
  owner.data["MessageInbox"].Value = R"([{"Type":0,"Data":{"PreviousFame":7}}])";
  owner.SetReadOnlyData("TutorialStep", "DONE");
  auto data = [&] {
    std::string all;
    for (auto& [key, record] : owner.data) all += key + "=" + record.Value + "\n";
    return all;
  };
  const std::string before = data();
  ExpectLog("");  // whatever it says of them

  GetPlayerCombinedInfoRequestParams everything{.GetPlayerProfile = true, .GetPlayerStatistics = true, .GetTitleData = true};
  everything.GetUserData = everything.GetUserInventory = everything.GetUserReadOnlyData = true;
  everything.GetUserVirtualCurrency = true;
  Ref<IOnlineService> online = OnlineServiceHelper::Instance();
  auto enterMenu = [&](std::function<std::string(std::string)> change) {
    localWorld->backend.faults.Add({.call = "GetPlayerCombinedInfo", .change = std::move(change)});
    auto asked = online->GetPlayerCombinedInfo(owner.id, everything);
    if (!FramesUntil([&] { return asked.Done(); })) return false;
    GameDataManager::Instance().userDataResult = asked.Get().result;
    TheGameManager().ClientReadyEvent();
    return FramesUntil([] { return MainMenuManager::DataRetrieved; });
  };
  ASSERT_TRUE(enterMenu([&](std::string body) { return answer = body; }));
  EXPECT_EQ(player()->Teams.at(0)->name, "Storm");
  std::vector<Path> places;
  Path path;
  Places(ParseJson(answer).json, path, places);
  for (const Path& place : places)
    for (int how = 0; how < 3; how++) {
      player()->BecomePlayer("nobody");  // as a new process knows it
      player()->BecomePlayer(owner.id);
      std::string spoilt;
      ASSERT_TRUE(enterMenu([&](const std::string& body) { return spoilt = Spoil(ParseJson(body).json, place, how).Text(); }));
      ASSERT_EQ(data(), before) << spoilt;
    }

  StartAgain();
  ASSERT_TRUE(FramesUntil([] { return MainMenuManager::DataRetrieved; }));
  EXPECT_EQ(player()->Teams.at(0)->name, "Storm");
  EXPECT_EQ(player()->MessageInbox.size(), 1u);
  EXPECT_EQ(player()->MonsterPool.size(), 1u);
  EXPECT_TRUE(player()->HasFinishedTheTutorial());
}
