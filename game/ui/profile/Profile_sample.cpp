#include <algorithm>

#include "engine/assets/AssetStore.h"
#include "engine/base/Dates.h"
#include "engine/base/Waits.h"
#include "engine/device/App.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "game/contracts/IFriendsService.h"
#include "game/contracts/IGameManager.h"
#include "game/contracts/IPlayerNames.h"
#include "game/contracts/IStoreReview.h"
#include "game/data/BotVisualsGenerator.h"
#include "game/data/GameDataLookups.h"
#include "game/data/LocalizationManager.h"
#include "game/figures/portraits/CharacterHeadshotHelper.h"
#include "game/figures/portraits/ProfilePictureCacheService.h"
#include "game/ui/common/GameData_sample.h"
#include "game/ui/profile/ContentDownloadPopup/ContentDownloadController.h"
#include "game/ui/profile/LeaderboardScreen/LeaderboardScreenController.h"
#include "game/ui/profile/LeaderboardScreen/Rankings.h"
#include "game/ui/profile/NewsPopup/NewsPopupController.h"
#include "game/ui/profile/OptionsPopup/OptionsPopupController.h"
#include "game/ui/profile/ReportingPopup/ReportingManager.h"
#include "game/ui/profile/UserAccountPopup/Account.h"

namespace {
constexpr const char* ownId = "marigold";
constexpr int ownPlace = 37;

bool Refuses() { return std::ranges::count(App().arguments, "--refuse") > 0; }

template <class T> OnlineAnswer<T> Answer(T result) {
  if (Refuses()) return {{OnlineServiceErrorCode::Unknown, "the sample was told to refuse"}, {}};
  return Succeeded(std::move(result));
}

LeaderboardEntry PlayerAt(int place) {
  SamplePerson person = PersonAt(place);
  LeaderboardEntry player{person.name, person.id, place, person.fame, ""};
  if (place == ownPlace) player = {"Marigold", ownId, place, 1240, ""};
  return player;
}
/// Gives the place in the ranking. Any id that isn't from PersonAt() belongs to the player.
int PlaceOf(const std::string& playerId) {
  bool isOther = playerId.starts_with("player");
  return isOther ? ParseNumber<int>(std::string_view(playerId).substr(6)).value_or(0) : ownPlace;
}

struct SampleRankings : Owner, IRankings {
  using Interfaces = Implements<IRankings>;
  Task<OnlineAnswer<std::vector<LeaderboardEntry>>> GetPlayers(RankingKind kind) override {
    co_await Seconds(0.6);
    std::vector<LeaderboardEntry> players;
    for (int place = 0; place < 100; place++)
      if (kind != RankingKind::Friends || place == ownPlace || place % 9 == 4) players.push_back(PlayerAt(place));
    if (kind == RankingKind::Friends)
      for (size_t i = 0; i < players.size(); i++) players[i].Position = int(i);
    co_return Answer(std::move(players));
  }
  Task<OnlineAnswer<std::vector<HallOfFameEntry>>> GetHallOfFame() override {
    co_await Seconds(0.6);
    std::vector<HallOfFameEntry> seasons;
    for (int season = 1; season < 8; season++) {
      HallOfFameEntry& entry = seasons.emplace_back(season);
      for (int i = 0; i < (season == 1 ? 2 : 3); i++) {
        LeaderboardEntry winner = PlayerAt((season * 3 + i) % 20);
        entry.Winners.push_back({winner.DisplayName, winner.PlayerId, 3500 + season * 60 - i * 90, ""});
      }
    }
    co_return Answer(std::move(seasons));
  }
};

/// The same player always looks the same.
Task<BotVisualsGenerator::Look> LookOf(std::string playerId) {
  GameDataManager& data = GameDataManager::Instance();
  if (data.TrainerVisualDefs.empty() || !data.TrainerCategoryDefs) co_await data.LoadGameAssets();
  LeaderboardEntry player = PlayerAt(PlaceOf(playerId));
  co_return *BotVisualsGenerator::GenerateVisuals(player.DisplayName, player.StatValue);
}

class SampleProfiles : public PlayerProfileService {
 public:
  using Interfaces = Implements<IPlayerProfileService>;
  Task<std::optional<PlayerProfileData>> RetrieveProfileData(std::string playerId) override {
    if (playerId == ownId) return PlayerProfileService::RetrieveProfileData(playerId);
    return Stranger(playerId);
  }

 private:
  Task<std::optional<PlayerProfileData>> Stranger(std::string playerId) {
    co_await Seconds(0.5);
    if (Refuses()) co_return std::nullopt;
    BotVisualsGenerator::Look look = co_await LookOf(playerId);
    int place = PlaceOf(playerId);
    LeaderboardEntry player = PlayerAt(place);
    PlayerProfileData profile;
    profile.playerId = playerId;
    profile.userName = player.DisplayName;
    profile.fame = player.StatValue;
    profile.highestFame = player.StatValue + 120;
    profile.fameOnPreviousSeason = player.StatValue - 260;
    profile.wins = 900 - place * 7;
    profile.loses = 300;
    profile.profileCreationDate = "2024-03-05T10:00:00Z";
    profile.Skin = look.Skin;
    profile.Outfit = look.Outfit;
    const std::vector<MonsterDef>& races = Tables().MonsterDefs.AsList();
    for (size_t i = 0; i < 9; i++) {
      const MonsterDef& race = races[(size_t(place) * 5 + i * 7 + 2) % races.size()];
      auto monster = std::make_shared<MonsterData>();
      monster->monsterUID = std::to_string(i);
      monster->monsterRaceID = race.monsterRaceID;
      monster->nickName = i == 0 ? "Biscuit" : race.name;
      monster->SelectedSkinData = MonsterSkinData(race.monsterRaceID);
      profile.monsters.push_back(monster);
      profile.parsedMonstersUsage.push_back({monster, {int(40 + i * 11 % 60), 2, int(12 + i * 5 % 20)}});
    }
    co_return profile;
  }
  DESCRIBE(SampleProfiles, PlayerProfileService)
};

/// Draws real portraits if there is a graphics card.
class SamplePortraits : public Owner, public IProfilePictureService, public ITrainerPortraits {
 public:
  using Interfaces = Implements<IProfilePictureService, ITrainerPortraits>;
  Task<bool> SaveProfilePicture(Asset<Sprite>, std::string) override { return DoneTask(true); }
  Asset<Sprite> GetDefaultPicture() override { return Assets().Now<Sprite>("Art/Trainers/trainer_generic"); }
  Task<Asset<Sprite>> GetProfilePictureSprite(std::string playerId) override {
    if (!Gpu::Context()) co_return GetDefaultPicture();
    BotVisualsGenerator::Look look = co_await LookOf(playerId);
    if (playerId == ownId) look = {m_userData->CharacterConfig.Skin, *m_userData->CharacterConfig.GetCurrentOutfit()};
    Asset<Sprite> portrait = co_await GetCharacterHeadshot(playerId, look.Skin, look.Outfit);
    co_return portrait;
  }
  Task<Asset<Sprite>> GetCharacterHeadshot(std::string playerId, Skin skin, Outfit outfit) override {
    if (!Gpu::Context()) return DoneTask(Asset<Sprite>());
    if (!m_photographer) {
      m_photographer = TheWorld().Instantiate(Assets().Now<TemplateData>("CharacterHeadshotHelper"));
      m_injector.Bind(m_cache);
      m_injector.Inject(*m_photographer->Get<CharacterHeadshotHelper>());
    }
    return m_photographer->Get<CharacterHeadshotHelper>()->GetCharacterHeadshot(playerId, skin, outfit);
  }

 private:
  Ref<Object> m_photographer;
  Owned<ProfilePictureCacheService> m_cache = Make<ProfilePictureCacheService>();
  Injector m_injector{"portraits"};
  Ref<UserData> m_userData;
  DESCRIBE(SamplePortraits, Nothing, INJECTED(m_userData))
};

/// Adds what only the profile shows.
void FillOwnProfile(UserData& player) {
  player.LastSeasonsFameList.AddEntry(7, 1150);
  player.favoriteMonster = "0:" + std::string(player.MonsterPool[3]->monsterUID);
  player.monstersUsage = R"({"1": {"win": 96, "draw": 3, "lose": 40}, "46": {"win": 71, "draw": 1, "lose": 12}})";
}
}  // namespace

void SamplePlayers(SampleData& data) {
  UserData& player = SamplePlayer(data);
  if (player.favoriteMonster.empty()) FillOwnProfile(player);
  if (!data.Has<IOnlineService>()) data.AddNone<IOnlineService>();
  if (!data.Has<IFriendsService>()) data.AddNone<IFriendsService>();
  if (data.Has<UIPlayerProfileDataTask>()) return;
  data.Add<UIPlayerProfileDataTask>();
  data.Add<SampleRankings>();
  data.Add<SampleProfiles>();
  data.Add<PlayerProfileController>();
  data.Add<LeaderboardScreenController>();
  data.Add<SamplePortraits>();
}

namespace {
class SampleNewsService : public Owner, public INewsService {
 public:
  using Interfaces = Implements<INewsService>;
  Task<std::optional<std::vector<TitleNewsItem>>> RetrieveNews() override {
    co_await Seconds(0.5);
    if (Refuses()) co_return std::nullopt;
    co_return GameDataManager::Instance().News.ToList();
  }
  void OnNewSeen(std::string newsId) override {
    if (!m_userData->SeenNews.Contains(newsId)) m_userData->SeenNews.Add(newsId);
  }

 private:
  Ref<UserData> m_userData;
  DESCRIBE(SampleNewsService, Nothing, INJECTED(m_userData))
};

/// Replaces the game, which a sample can't start again.
struct SampleGame : Owner, IGameManager {
  void StartAsClient() override {}
  Task<bool> RejoinBattle() override { return DoneTask(false); }
  void DisconnectGracefully(float) override {}
  void RestartGame() override {}
  void UnlinkAccountAndRestart() override {}
  GameStateTag CurrentState() const override { return GameStateTag::IN_MENU; }
  float LoadingProgress() const override { return 1; }
  float SceneLoadingProgress() const override { return 1; }
  bool IsClientConnected() const override { return false; }
  int LocalPlayerCount() const override { return 0; }
};

class SampleAnswers : public Owner, public IAccount, public IPlayerNames, public IUserReporting, public IStoreReview {
 public:
  using Interfaces = Implements<IAccount, IPlayerNames, IUserReporting, IStoreReview>;
  Task<OnlineOutcome> LogIn(std::string, std::string) override { return Outcome(OnlineServiceErrorCode::InvalidEmailOrPassword); }
  Task<OnlineOutcome> Register(std::string, std::string) override { return Outcome(OnlineServiceErrorCode::Success); }
  Task<OnlineOutcome> SendRecoveryMail(std::string) override { return Outcome(OnlineServiceErrorCode::Success); }
  void LogOut() override {}
  Task<std::optional<bool>> IsFree(std::string name) override {
    bool isFree = co_await Answer(name != "Mirabel");
    if (Refuses()) co_return std::nullopt;
    co_return isFree;
  }
  Task<std::optional<DisplayNameErrorCodes>> ChangeName(std::string name) override {
    co_await Answer(true);
    if (Refuses()) co_return std::nullopt;
    m_userData->SetDisplayName(name);
    co_return DisplayNameErrorCodes::Ok;
  }
  Task<bool> ChangeAvatar(int avatar) override {
    m_userData->trainerSkinID = avatar;
    return Answer(true);
  }
  void Configure(UserReportingConfiguration) override {}
  Task<bool> Send(UserReport) override { return Answer(!Refuses()); }
  Task<> ShowDialog(StoreReviewTexts) override { co_await Seconds(5); }

 private:
  static Task<OnlineOutcome> Outcome(OnlineServiceErrorCode code) {
    co_await Seconds(0.8);
    co_return OnlineOutcome{Refuses() ? OnlineServiceErrorCode::Unknown : code};
  }
  static Task<bool> Answer(bool answer) {
    co_await Seconds(0.8);
    co_return answer;
  }
  Ref<UserData> m_userData;
  DESCRIBE(SampleAnswers, Nothing, INJECTED(m_userData))
};

void SampleNews(SampleData& data) {
  SamplePlayers(data);
  if (data.Has<INewsService>()) return;
  ObservableList<TitleNewsItem>& news = GameDataManager::Instance().News;
  if (news.Count() == 0) {
    auto add = [&](const char* id, const char* date, const char* title, const char* body) {
      news.Add({body, id, *DateTime::Parse(date), title});
    };
    add("market", "2024-12-12T09:00:00Z", "The Night Market opens",
        "Lanterns, drums and the loudest audience of all places: from 900 fame on you fight between the stalls.\n\n"
        "Win three battles there before Sunday, and a chest of the season is yours.");
    add("colours", "2024-12-05T09:00:00Z", "New colours for all monsters", "Rainbow stones now mix six palettes for every race.");
    add("season", "2024-11-28T09:00:00Z", "Season 8 has begun", "Fame was set back a little, and everybody has found a chest.");
    add("balance", "2024-11-20T09:00:00Z", "Stopping Arrow nails its target down again", "It had forgotten how.");
    add("thanks", "2024-11-02T09:00:00Z", "A hundred thousand trainers!", "Thank you. Your monsters thank you, too.");
    data.Get<UserData>().SeenNews.Add("balance");
    data.Get<UserData>().SeenNews.Add("thanks");
    data.Get<UserData>().SeenNews.Add("season");
  }
  const TitleNewsItem& newest = news[0];
  data.Add<UISingleNewPopupModel>().item = {newest.Body, newest.NewsId, newest.Timestamp, newest.Title};
  data.Add<SampleNewsService>();
  data.Add<NewsPopupController>();
}

void SampleQuestions(SampleData& data) {
  SamplePlayers(data);
  if (data.Has<IAccount>()) return;
  if (LocalizationManager::Instance().LanguageDefs().empty()) LocalizationManager::Instance().LoadLocalizationAssets().Forget();
  data.Add<UserAccountPopupData>();
  data.Add<OptionsPopupController>();
  data.Add<SampleAnswers>();
  data.Add<UIReportingPopupModel>();
  data.Add<ReportingManager>();
  SetGameManager(&data.Add<SampleGame>());
  data.Get<UserData>().SetEmailAddr("marigold@example.com");
  data.Get<UserData>().isAnonymousLogin = !std::ranges::count(App().arguments, "--registered");
}

/// Takes four seconds.
struct SampleDownload : Owner, IDownloadProgressReporter {
  double begin = Time().game;
  float GetDownloadProgress() const override { return std::min(1.f, float(Time().game - begin) / 4); }
};
void SampleContent(SampleData& data) {
  auto& model = data.Add<UIContentDownloadPopupModel>();
  model.m_totalKBytesToDownload = 12345;
  model.m_downloadProgressReporter = &data.Add<SampleDownload>();
}

const ScreenSamples profiles{
    {"LeaderboardScreen", SamplePlayers},     {"PlayerProfileScreen", SamplePlayers},
    {"RankRoadPopup", SamplePlayers},         {"NewsPopup", SampleNews},
    {"SingleNewPopup", SampleNews},           {"OptionsPopup", SampleQuestions},
    {"UserAccountPopup", SampleQuestions},    {"PlayerNameScreen", SampleQuestions},
    {"PlayerSkinPopup", SampleQuestions},     {"ReportingPopup", SampleQuestions},
    {"LanguageSelectPopup", SampleQuestions}, {"RateUsPopup", SamplePlayers},
    {"ContentDownloadPopup", SampleContent},  {"RateUsPopup_NativeDialog", SampleQuestions},
};
}  // namespace
