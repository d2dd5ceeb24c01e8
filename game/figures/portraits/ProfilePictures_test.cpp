#include "engine/animation/Animation.h"
#include "engine/render/Window.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/backend/FacadeService.h"
#include "game/base/GameConfig.h"
#include "game/data/MainMenuManager.h"
#include "game/data/TestGameData.h"
#include "game/figures/classes.h"
#include "game/figures/portraits/CharacterDataSaver.h"
#include "game/figures/portraits/CharacterHeadshotHelper.h"
#include "game/figures/portraits/PlayerPicture.h"
#include "game/figures/portraits/ProfilePictureCacheService.h"
#include "game/figures/portraits/ProfilePictureService.h"
#include "localworld/TestWorld.h"

namespace {
struct ProfilePicturesTest : testing::Test {
  Window window{{.width = 64, .height = 64, .headless = true}};
  TestGameData content;
  Client client;
  TestWorld localWorld;
  Injector injector{"test"};
  Owned<UserData> player = Make<UserData>();
  Owned<ProfilePictureCacheService> cache = Make<ProfilePictureCacheService>();
  Owned<FacadeService> backend = Make<FacadeService>();  // renews no session
  Owned<BackendProfilePictureService> service = Make<BackendProfilePictureService>();

  ProfilePicturesTest() {
    [[maybe_unused]] static const bool known = (RegisterAnimation(), RegisterFigureClasses(), true);
    GameConfig::PROFILE_PICTURE_SERVICE_UPLOAD_URL = localWorld->web.address() + "/api/Upload";
    injector.Bind(player);
    injector.Bind(cache);
    injector.BindAs<IOnlineService>(backend.Get());
    injector.Inject(*service);
  }
  ~ProfilePicturesTest() override { GameConfig::Reset(); }
  void LogIn() {
    LocalPlayer& known = localWorld->backend.players.Create();
    player->PlayerId = known.id;
    player->SessionToken = *localWorld->backend.LogIn(known, Json::Object(), true)["SessionTicket"].text();
  }
};

Asset<Sprite> Square(int side) {
  Picture picture(side, side);
  picture.pixels.assign(picture.pixels.size(), 255);
  return Sprite::Of(NewTexture(picture), {0, 0});
}

/// Each picture is larger than the one before, so that a test can tell them apart.
struct Painter : Owner, ITrainerPortraits {
  ProfilePictureCacheService& cache;
  int taken = 0;
  bool fails = false;
  explicit Painter(ProfilePictureCacheService& known) : cache(known) {}
  Task<Asset<Sprite>> GetCharacterHeadshot(std::string playerId, Skin, Outfit) override {
    if (fails) return DoneTask(Asset<Sprite>());
    Asset<Sprite> picture = Square(++taken);
    cache.CacheProfilePicture(playerId, picture);
    return DoneTask(picture);
  }
};
}  // namespace

TEST_F(ProfilePicturesTest, FollowThePlayersLook) {
  Owned<Painter> painter = Make<Painter>(*cache);
  injector.BindAs<ITrainerPortraits>(painter.Get());
  injector.Bind(service);
  Owned<CharacterDataSaver> saver = Make<CharacterDataSaver>();
  injector.Inject(*saver);
  auto arrived = [&] {
    EXPECT_TRUE(MainLoop::Get().RunUntil([&] { return !saver->IsProfilePictureUpdatePending(); }, 30));
    return Await(service->GetProfilePictureSprite(player->PlayerId))->size.x;
  };
  LogIn();
  MainMenuManager::OnUserDaraParsedEvent();
  EXPECT_EQ(arrived(), 1);
  player->OnUserdDataChangedEvent();
  EXPECT_EQ(painter->taken, 1) << "it looks as before";

  Ref<Object> shown = client.world.Instantiate(ReadTemplate("Image Face\n  + PlayerPicture\n"), nullptr,
                                               [&](Object& made) { injector.InjectAllComponents(made); });
  auto side = [&] { return shown->Get<Image>()->sprite()->size.x; };
  shown->Get<PlayerPicture>()->Show(player->PlayerId);
  EXPECT_TRUE(MainLoop::Get().RunUntil([&] { return side() == 1; }, 30));
  player->CharacterConfig.Skin.eyesColorIndex++;
  player->OnUserdDataChangedEvent();
  EXPECT_EQ(arrived(), 2);
  EXPECT_EQ(side(), 2);

  painter->fails = true;
  player->CharacterConfig.Skin.eyesColorIndex++;
  player->OnUserdDataChangedEvent();
  painter->fails = false;
  player->CharacterConfig.Skin.eyesColorIndex++;
  player->OnUserdDataChangedEvent();
  EXPECT_EQ(arrived(), 3) << "the next look has one again";

  std::string token = std::exchange(player->SessionToken, "old");
  player->CharacterConfig.Skin.skinColorIndex++;
  ExpectLog("Failed uploading profile picture: 401");
  Await(saver->UpdateProfilePicture());
  EXPECT_TRUE(saver->IsProfilePictureUpdatePending());
  player->SessionToken = token;
  cache->ClearCache();
  MainMenuManager::OnUserDaraParsedEvent();  // the next menu
  EXPECT_EQ(arrived(), 5);
}

TEST_F(ProfilePicturesTest, OnlyTheLatestAreKept) {
  auto keep = [&](int player) { cache->CacheProfilePicture(std::to_string(player), "look" + std::to_string(player), Square(1)); };
  for (int player = 0; player < 1000; player++) keep(player);
  keep(950);
  for (int player : {0, 800, 950, 999}) {
    bool isKept = player > 900;
    EXPECT_EQ(bool(cache->TryGetProfilePictureByPlayerId(std::to_string(player))), isKept) << player;
    EXPECT_EQ(bool(cache->TryGetProfilePictureByHash("look" + std::to_string(player))), isKept) << player;
  }
}

TEST_F(ProfilePicturesTest, TravelToOtherPlayers) {
  EXPECT_FALSE(Await(service->SaveProfilePicture(Square(8), ""))) << "nobody is logged in";
  LogIn();
  EXPECT_TRUE(Await(service->SaveProfilePicture(Square(8), player->PlayerId)));
  EXPECT_THROW(Await(service->SaveProfilePicture({}, player->PlayerId)), std::runtime_error);
  EXPECT_EQ(Await(service->GetProfilePictureSprite(player->PlayerId))->size, Vec2(8));

  Asset<Sprite> nobodys = service->GetDefaultPicture();
  EXPECT_EQ(Await(service->GetProfilePictureSprite("")), nobodys);
  for (const char* id : {"0123456789ABCDEF", "../../etc/passwd"}) EXPECT_EQ(Await(service->GetProfilePictureSprite(id)), nobodys);
}

TEST_F(ProfilePicturesTest, OrStayOnThisDevice) {
  Await(Make<FileProfilePictureService>()->SaveProfilePicture(Square(4), "../anna"));
  EXPECT_FALSE(Files().cache.Has("anna.png"));
  Owned<FileProfilePictureService> afterARestart = Make<FileProfilePictureService>();
  EXPECT_EQ(Await(afterARestart->GetProfilePictureSprite("../anna"))->size, Vec2(4));
  EXPECT_EQ(Await(afterARestart->GetProfilePictureSprite("..")), afterARestart->GetDefaultPicture());
}

TEST_F(ProfilePicturesTest, EachLookIsTakenOnce) {
  Ref<Object> made = client.world.Instantiate(Assets().Now<TemplateData>("CharacterHeadshotHelper"));
  CharacterHeadshotHelper& portraits = *made->Get<CharacterHeadshotHelper>();
  injector.Inject(portraits);
  const Defaults& defaults = *GameDataManager::Instance().Defaults;
  Task<Asset<Sprite>> first = portraits.GetCharacterHeadshot("anna", defaults.Skin_Female, {});
  Task<Asset<Sprite>> same = portraits.GetCharacterHeadshot("berta", defaults.Skin_Female, {});
  Task<Asset<Sprite>> other = portraits.GetCharacterHeadshot("carl", defaults.Skin_Male, {});
  for (int i = 0; i < 200 && !other.Done(); i++) {
    MainLoop::Get().RunUntil([] { return false; }, 0.001);
    client.world.Frame(0.02);
  }
  ASSERT_TRUE(other.Done());
  EXPECT_EQ(first.Get(), same.Get());
  EXPECT_FALSE(first.Get() == other.Get());
  EXPECT_EQ(cache->TryGetProfilePictureByPlayerId("berta"), first.Get());
  Await(portraits.GetCharacterHeadshot("carl", defaults.Skin_Female, {}));
  EXPECT_EQ(cache->TryGetProfilePictureByPlayerId("carl"), first.Get()) << "others see how carl looks now";
  const Picture& picture = *first.Get()->texture->picture();
  EXPECT_GT(picture.At(128, 110)[3], 200) << "the face";
  EXPECT_EQ(picture.At(2, 250)[3], 0) << "beside the head";
  Files().cache.Write("portrait.png", WritePng(picture));
}
