#include "game/data/UserDataParseService.h"

#include "engine/base/Find.h"
#include "game/base/DataKeys.h"
#include "game/data/GameDataLookups.h"
#include "game/data/MonsterRepair.h"
#include "game/data/PlayerInventory.h"
#include "game/data/PlayerRecords.h"
#include "game/data/PlayerTeams.h"

namespace {
// --- How far the player has come ---

/// Reads a step by its exact name or its number.
std::optional<TutorialStep> ReadTutorialStep(const std::string& text) {
  std::optional<int> number = ParseNumber<int>(text);
  for (auto& [name, step] : EnumNames(static_cast<const TutorialStep*>(nullptr)))
    if (name == text || number == int(step)) return step;
  return {};
}
}  // namespace

/// Reads how far the player is in the tutorial. Accounts in the old tutorial are given up. So this only says so if it is certain
/// that no new step is stored.
void ParseTutorial(UserData& userData, const PlayerRecords& readOnly) {
  constexpr int unknown = -1, finished = 100;
  int oldProgress = unknown;
  readOnly.ReadNumber(TUTORIAL_PROGRESS_KEY, oldProgress);
  const UserDataRecord* record = readOnly.Find(TUTORIAL_STEP_KEY);
  std::optional<TutorialStep> step = record ? ReadTutorialStep(record->Value) : std::nullopt;
  if (record && !step) LogError("{} - {} could not be parsed as enum userData.tutorialStep", TUTORIAL_STEP_KEY, record->Value);
  bool isStepKnown = step || (readOnly.Tells(TUTORIAL_STEP_KEY) && !record);
  userData.LegacyTutorialStillInProgress = isStepKnown && oldProgress != unknown && oldProgress != finished;
  if (step)
    userData.tutorialStep = *step;
  else if (oldProgress == finished)
    userData.tutorialStep = TutorialStep::DONE;
  userData.isTutorialStepKnown |= isStepKnown || oldProgress == finished;
}

namespace {
void ParseProgress(UserData& userData, const PlayerRecords& readOnly) {
  readOnly.ReadDate(KO_CHEST_TIMER_ORIGIN, userData.KoChestTimerOrigin);
  readOnly.ReadDate(LAST_AD_RWRD_KEY, userData.LastAdRewardReceivedTime);
  readOnly.ReadText(RECONNECTION_DATA, userData.ReconnectionData);
  if (const UserDataRecord* battle = readOnly.Find(RECONNECTION_DATA)) userData.ReconnectionDataTimeStamp = battle->LastUpdated;
  ParseTutorial(userData, readOnly);
  if (const UserDataRecord* bots = readOnly.Find(ABLE_TO_IGNORE_BOTS_KEY))
    userData.ableToIgnoreBots = Iequals(Trim(bots->Value), "true");
  readOnly.ReadText(MONSTER_USAGE_KEY, userData.monstersUsage);
  if (const UserDataRecord* seasons = readOnly.Find(LAST_SEASONS_FAME_LIST))
    userData.LastSeasonsFameList.Deserialize(seasons->Value);
  readOnly.ReadNumber(HIGHEST_FAME_KEY, userData.HighestFame);
}

// --- Teams ---

void CompleteTeams(UserData& userData) {
  userData.Teams.resize(UserData::MAX_TEAMS);
  for (auto& team : userData.Teams) {
    if (!team) team = std::make_shared<MonsterTeamData>();
    CompleteTeamIfNeeded(userData.MonsterPool, *team);
  }
  if (userData.MonsterPool.empty()) userData.saved.Doubt(PlayfabKeys::TEAMS);  // perhaps this answer only lacked the monsters
  if (userData.SelectedTeamIndex < 0 || userData.SelectedTeamIndex >= UserData::MAX_TEAMS) userData.SelectedTeamIndex = 0;
  DressPool(userData);
}

void ParseTeams(UserData& userData, const PlayerRecords& open) {
  const UserDataRecord* teams = open.Find(PlayfabKeys::TEAMS);
  bool isNone = open.Tells(PlayfabKeys::TEAMS) && !teams && !open.Find(PlayfabKeys::SELECTED_TEAM);  // both are sent together
  if (teams && !teams->Value.empty())
    userData.Teams = ReadStoredTeams(teams->Value);
  else if (!isNone)
    LogWarning("The backend's answer doesn't tell the player's teams; the last ones stay");
  open.ReadNumber(PlayfabKeys::SELECTED_TEAM, userData.SelectedTeamIndex);  // without this the present team would replace it
  CompleteTeams(userData);
}

// --- The trainer's look ---

/// Leaves each garment only once.
void RemoveDoubles(std::vector<std::string>& clothes) {
  std::vector<std::string> single;
  for (std::string& id : clothes)
    if (std::ranges::count(single, id) == 0) single.push_back(std::move(id));
  clothes = std::move(single);
}

OutfitConfig ParseOutfits(const PlayerRecords& open, const char* outfitsKey, const char* selectedKey,
                          const OutfitConfig& present) {
  const UserDataRecord* record = open.Find(outfitsKey);
  Json stored = record ? ReadStoredJson(outfitsKey, record->Value) : Json();
  if (!stored.IsList()) return present;
  OutfitConfig config;
  std::vector<Outfit> outfits;
  if (Findings wrong = ReadJson(stored, outfits); !wrong.Empty()) LogWarning("{}: {}", outfitsKey, wrong.Text());
  for (int i = 0; i < std::min(int(outfits.size()), OutfitConfig::MAX_OUTFITS); i++) {
    RemoveDoubles(outfits[size_t(i)].equippedClothes);
    config.SetOutfit(i, std::make_shared<Outfit>(std::move(outfits[size_t(i)])));
  }
  int selected = present.SelectedOutfitIndex();
  open.ReadNumber(selectedKey, selected);
  config.SetSelectedOutfitIndex(selected >= 0 && selected < OutfitConfig::MAX_OUTFITS ? selected : 0);
  return config;
}

void ParseAllOutfits(CharacterConfig& look, const PlayerRecords& open) {
  look.FemaleOutfitConfig =
      ParseOutfits(open, FEMALE_TRAINER_OUTFITS_DATA_KEY, FEMALE_SELECTED_OUTFIT_KEY, look.FemaleOutfitConfig);
  look.MaleOutfitConfig = ParseOutfits(open, MALE_TRAINER_OUTFITS_DATA_KEY, MALE_SELECTED_OUTFIT_KEY, look.MaleOutfitConfig);
}

/// Reads the trainer's body, and how often it was changed.
void ParseBody(UserData& userData, const PlayerRecords& readOnly) {
  readOnly.ReadNumber(TOTAL_BODY_CHANGES_KEY, userData.TotalBodyChanges);
  const UserDataRecord* record = readOnly.Find(TRAINER_SKIN_DATA_KEY);
  Json stored = record ? ReadStoredJson(TRAINER_SKIN_DATA_KEY, record->Value) : Json();
  Skin& skin = userData.CharacterConfig.Skin;
  if (stored.IsObject()) {
    skin = Skin();
    if (Findings wrong = ReadJson(stored, skin); !wrong.Empty()) LogWarning("{}: {}", TRAINER_SKIN_DATA_KEY, wrong.Text());
  }
  if (NameOf(skin.gender).empty()) skin.gender = Skin().gender;
}

// --- Numbers, inbox, profile ---

void ParseCurrencies(UserData& userData, const std::map<std::string, int>& balances) {
  auto balance = [&](const char* code, int present) { return ValueOr(balances, code, present); };
  userData.InitializeCurrencies(balance(PlayfabKeys::CURRENCY_NAME_GOLD, userData.Gold()),
                                balance(PlayfabKeys::CURRENCY_NAME_GEMS, userData.Gems()),
                                balance(PlayfabKeys::CURRENCY_NAME_RAINBOW_STONES, userData.RainbowStones()));
}

void ParseStatistics(UserData& userData, const std::vector<StatisticsData>& statistics) {
  auto value = [&](std::string_view name, int present) {
    auto found = std::ranges::find(statistics, name, &StatisticsData::Name);
    return found == statistics.end() ? present : found->Value;
  };
  userData.Wins = value("Wins", userData.Wins);
  userData.Loses = value("Loses", userData.Loses);
  userData.TotalBattles = SaturateAdd(userData.Wins, userData.Loses);
  userData.Trophies = value("Trophies", userData.Trophies);
  userData.DailyKillsCount = value(DAILY_KILLS_COUNTER_KEY, userData.DailyKillsCount);
  userData.Fame = value(FAME_KEY, userData.Fame);
  if (std::ranges::count(statistics, FAME_KEY, &StatisticsData::Name)) userData.ArenaLevel = GetArenaForFame(userData.Fame);
}

/// Messages that can't be read are kept, too, as they belong to the player.
void ParseInbox(UserData& userData, const PlayerRecords& open) {
  const UserDataRecord* record = open.Find(MESSAGE_INBOX_KEY);
  Json inbox = record ? ReadStoredJson(MESSAGE_INBOX_KEY, record->Value) : Json();
  if (!inbox.IsList()) return;
  userData.MessageInbox.clear();
  userData.ForeignMessages.clear();
  for (const Json& item : inbox.items()) {
    PlayerInboxMessage message;
    Findings wrong = ReadJson(item, message);
    if (wrong.Empty() && item.IsObject()) {
      userData.MessageInbox.push_back(std::move(message));
    } else {
      LogWarning("A message of the inbox can't be read: {}", wrong.Text());
      userData.ForeignMessages.push_back(item);
    }
  }
}

void ParseProfile(UserData& userData, const PlayerProfileModel& profile) {
  if (profile.Created)
    userData.creationDateTime = *profile.Created;
  else
    LogError("[UserData] - error parsing profileData.Created");
  userData.AvatarURL = profile.AvatarUrl;
}
}  // namespace

std::vector<std::string> OwnTextKeys() {
  return {PlayfabKeys::TEAMS,
          PlayfabKeys::SELECTED_TEAM,
          FAVORITE_MONSTER_KEY,
          MALE_TRAINER_OUTFITS_DATA_KEY,
          MALE_SELECTED_OUTFIT_KEY,
          FEMALE_TRAINER_OUTFITS_DATA_KEY,
          FEMALE_SELECTED_OUTFIT_KEY,
          TRAINER_SKIN_ID_KEY,
          SEEN_NEWS,
          MESSAGE_INBOX_KEY};
}

void ParseOwnTexts(UserData& userData, const PlayerRecords& open) {
  std::vector<std::string> seenNews = userData.SeenNews.ToList();
  open.ReadList(SEEN_NEWS, seenNews);
  userData.SeenNews.SetValuesFrom(seenNews);
  open.ReadNumber(TRAINER_SKIN_ID_KEY, userData.trainerSkinID);
  open.ReadText(FAVORITE_MONSTER_KEY, userData.favoriteMonster);
  ParseTeams(userData, open);
  ParseAllOutfits(userData.CharacterConfig, open);
  ParseInbox(userData, open);
}

void UserDataParseService::Parse(UserData& userData, const GetPlayerCombinedInfoResultData& data) {
  std::optional<UserDataRecords> own = data.UserData;
  if (own) userData.saved.Complete(*own);
  PlayerRecords readOnly(data.UserReadOnlyData);
  ParseProgress(userData, readOnly);
  if (data.UserInventory)
    ParseInventory(userData, *data.UserInventory, readOnly);
  else
    LogError("The backend's answer has no inventory; the last one stays");
  ParseBody(userData, readOnly);
  ParseOwnTexts(userData, PlayerRecords(own));
  if (data.UserVirtualCurrency) ParseCurrencies(userData, *data.UserVirtualCurrency);
  if (data.PlayerStatistics && !data.PlayerStatistics->empty()) ParseStatistics(userData, *data.PlayerStatistics);
  if (data.PlayerProfile) ParseProfile(userData, *data.PlayerProfile);
}

void UserDataParseService::ParsePossessions(UserData& userData, const GetPlayerCombinedInfoResultData& data) {
  PlayerRecords readOnly(data.UserReadOnlyData);
  if (data.UserInventory) ParseInventory(userData, *data.UserInventory, readOnly);
  ParseBody(userData, readOnly);
  if (data.PlayerStatistics) ParseStatistics(userData, *data.PlayerStatistics);
  if (!data.UserVirtualCurrency) return;
  int gold = userData.Gold(), gems = userData.Gems(), stones = userData.RainbowStones();
  ParseCurrencies(userData, *data.UserVirtualCurrency);
  if (gold != userData.Gold()) userData.SetGold(userData.Gold());
  if (gems != userData.Gems()) userData.SetGems(userData.Gems());
  if (stones != userData.RainbowStones()) userData.SetRainbowStones(userData.RainbowStones());
}

std::shared_ptr<MonsterData> UserDataParseService::ParseMonsterItem(const ItemInstanceData& item,
                                                                    const std::vector<SkinGeneratedChromas>& generatedChromas) {
  return ParseMonster(item, generatedChromas);
}

OpenChestProcessedResult UserDataParseService::ApplyChestContents(UserData& userData, const OpenChestResult& contents) {
  OpenChestProcessedResult result{contents.Gold, contents.Gems, contents.RainbowStones, {}, {}, {}, {}};
  userData.SetGold(WrapAdd(userData.Gold(), contents.Gold));
  userData.SetGems(WrapAdd(userData.Gems(), contents.Gems));
  userData.SetRainbowStones(WrapAdd(userData.RainbowStones(), contents.RainbowStones));
  if (contents.Monster) result.Monster = ParseMonster(*contents.Monster, {});
  if (result.Monster) {
    userData.MonsterPool.push_back(result.Monster);
    userData.OnUpdatePlayerData();
    userData.SaveTeams();
  }
  if (contents.Egg) result.Egg = AddEgg(userData, *contents.Egg);
  if (contents.Candy) result.Candy = AddCandy(userData, *contents.Candy);
  if (!contents.Clothes.empty()) result.Clothes = AddClothes(userData, contents.Clothes);
  return result;
}
