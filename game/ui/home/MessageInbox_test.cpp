#include "game/ui/home/MessageInbox.h"

#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "game/backend/PlayfabService.h"
#include "game/base/GameConfig.h"
#include "game/base/Injector.h"
#include "game/data/SavedTextsUpload.h"
#include "game/ui/framework/screens/GameUIFacade.h"
#include "localworld/TestWorld.h"

namespace {
/// Closes every popup at once. Only some of them say that they have succeeded.
struct FakePopups : GameUIFacade {
  std::vector<std::string> shown;
  std::string broken;
  void OpenSeasonRewardPopup(SeasonEndRewardMessage message, std::function<void(bool)> callback) override {
    shown.push_back(message.ItemInstanceID);
    callback(message.ItemInstanceID != broken);
  }
};

PlayerInboxMessage MessageAbout(const char* chest) {
  return {PlayerInboxMessageTypes::SEASON_END_REWARD, WriteJson(SeasonEndRewardMessage{chest, 900, 400, 3})};
}

struct MessageInboxTest : testing::Test {
  TestWorld world;
  Owned<PlayfabService> online = Make<PlayfabService>();
  Owned<UserData> user = Make<UserData>();
  Owned<SavedTextsUpload> uploads = Make<SavedTextsUpload>();
  Owned<MessageInbox> inbox = Make<MessageInbox>();
  FakePopups popups;
  LocalPlayer* player = nullptr;

  MessageInboxTest() {
    Injector injector("test");
    injector.Bind(user);
    injector.BindAs<IOnlineService>(online.Get());
    injector.BindAs<IGameUIFacade>(&popups);
    injector.Inject(*uploads);
    uploads->Initialize();
    injector.Inject(*inbox);
    GameConfig::BACKEND_ADDRESS = world->web.address();
    online->Initialize();
    EXPECT_TRUE(Await(online->ClientAuthenticate()));
    user->BecomePlayer(online->PlayerInfo().PlayerId);
    player = world->backend.players.Find(user->PlayerId);
  }
  ~MessageInboxTest() override { GameConfig::Reset(); }
  void Store(const std::vector<PlayerInboxMessage>& messages) { player->SetData("MessageInbox", WriteJson(messages).Text()); }
  std::string Stored() { return player->data["MessageInbox"].Value; }
};
}  // namespace

TEST_F(MessageInboxTest, ShowsTheLastMessageFirstAndRemovesOnlyWhatWasSeen) {
  PlayerInboxMessage unreadable{PlayerInboxMessageTypes::SEASON_END_REWARD, Json::Object({{"PreviousFame", "much"}})};
  for (const char* chest : {"first", "second", "third"}) {
    user->Chests.push_back(std::make_shared<ChestData>());
    user->Chests.back()->ItemInstanceId = chest;
  }
  user->MessageInbox = {MessageAbout("first"), unreadable, MessageAbout("second"), MessageAbout("third"),
                        MessageAbout("opened already")};
  std::vector<PlayerInboxMessage> atTheBackend = user->MessageInbox;
  atTheBackend.push_back(MessageAbout("arrived meanwhile"));
  Store(atTheBackend);
  popups.broken = "second";
  ExpectLog("Error processing inbox message");
  Await(inbox->ShowAll());
  EXPECT_EQ(popups.shown, (std::vector<std::string>{"third", "second", "first"}));
  EXPECT_EQ(user->MessageInbox.size(), 2u);
  EXPECT_TRUE(MainLoop::Get().RunUntil([&] { return !user->saved.HasUnsent(); }, 30));
  EXPECT_EQ(Stored(), WriteJson(std::vector{unreadable, MessageAbout("second"), MessageAbout("arrived meanwhile")}).Text());
}

TEST_F(MessageInboxTest, KeepsWhatItCannotAskFor) {
  user->MessageInbox = {MessageAbout("one")};
  Store({MessageAbout("one"), MessageAbout("two")});
  std::string before = Stored();
  world->backend.faults.Add({.call = "GetUserData", .status = 400, .errorCode = 1000});
  ExpectLog("ClientGetUserData");
  Await(inbox->ShowAll());
  EXPECT_TRUE(user->MessageInbox.empty());
  EXPECT_EQ(Stored(), before);
}
