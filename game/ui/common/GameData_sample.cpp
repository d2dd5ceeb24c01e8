#include "game/ui/common/GameData_sample.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/AssetStore.h"
#include "engine/base/Dates.h"
#include "engine/base/Number.h"
#include "engine/device/App.h"
#include "game/data/GameDataManager.h"
#include "game/data/MonsterRepair.h"
#include "game/records/tables/TableFiles.h"

void NeedGameData() {
  GameDataManager& data = GameDataManager::Instance();
  if (Tables().ChestDefs.Count() == 0) {
    Findings report;
    data.SetTables(ReadDefinitionTables(GetTitleDataDictionaryFromFiles("content", true), report));
  }
  if (data.ChestSprites.empty()) data.ChestSprites = Assets().AllNow<Sprite>("Chests/");
  if (data.EggSprites.empty()) data.EggSprites = Assets().AllNow<Sprite>("Eggs/");
  if (data.AttributeIcons.empty()) data.AttributeIcons = Assets().AllNow<Sprite>("GameplayIcons/attributeIcons");
  if (data.MonsterSkinDefs.empty()) data.MonsterSkinDefs = Assets().AllNow<FamilySkinDef>("data/skins/");
}

namespace {
int WantedMonsters() {
  const std::vector<std::string>& words = App().arguments;
  auto option = std::ranges::find(words, "--monsters");
  return option == words.end() || option + 1 == words.end() ? 30 : ParseNumber<int>(option[1]).value_or(30);
}

struct Sample {
  const char* race;
  int level;
};
/// Races and levels. The first monster can evolve, and the second can reach its next level.
constexpr Sample best[] = {{"2", 7}, {"46", 9}, {"18", 8}, {"31", 8}, {"15", 6}, {"5", 5},  {"41", 7}, {"27", 8},
                           {"7", 3}, {"38", 6}, {"22", 5}, {"35", 9}, {"48", 5}, {"12", 3}, {"24", 4}, {"33", 6}};

/// The same number always gives the same monster.
std::shared_ptr<MonsterData> Monster(int number) {
  const std::vector<MonsterDef>& races = Tables().MonsterDefs.AsList();
  Sample sample = size_t(number) < std::size(best)
                      ? best[number]
                      : Sample{races[size_t(number * 7) % races.size()].ID().c_str(), 1 + number * 5 % 7};
  const MonsterDef& race = *Tables().MonsterDefs[sample.race];
  auto monster = std::make_shared<MonsterData>();
  monster->monsterUID = "sample" + std::to_string(number);
  monster->monsterRaceID = race.monsterRaceID;
  monster->raceOrder = race.raceOrder;
  monster->nickName = number == 0 ? "Sunny" : race.name;
  monster->level = sample.level;
  const CurveData& candy = Tables().MonsterLevelUpCurves[size_t(race.levelUpCurve)];
  for (int level = 1; level <= monster->level; level++) monster->totalCandy += int(candy[level]);
  monster->totalCandy += int(candy[monster->level + 1] * (number % 5 == 0 ? 1.1f : float(number * 37 % 90) / 100));
  ValidateStyle(*monster);
  AssignBaseSkin(*monster);
  return monster;
}
}  // namespace

UserData& SamplePlayer(SampleData& data) {
  constexpr const char* id = "marigold";
  NeedGameData();
  bool isKnown = data.Has<UserData>() && data.Get<UserData>().PlayerId == id;
  UserData& player = isKnown ? data.Get<UserData>() : data.Add<UserData>();
  player.tutorialStep = TutorialStep::DONE;  // the last sample may have changed it
  if (isKnown) return player;
  player.PlayerId = id;
  player.SetDisplayName("Marigold");
  player.InitializeCurrencies(12450, 380, 27);
  player.ArenaLevel = 1;
  player.Fame = 1240;
  player.HighestFame = 1385;
  player.Wins = 214;
  player.Loses = 131;
  player.creationDateTime = *DateTime::Parse("2024-05-17T09:41:07Z");
  player.CharacterConfig.Skin = {Gender::FEMALE, 1, "f_eyes_star", 3, "f_eyebrows_high", "f_mouth_grin", "f_hair_tail", 1};
  player.CharacterConfig.FemaleOutfitConfig.SetCurrentOutfit(std::make_shared<Outfit>(
      Outfit{{"f_jacket_glory", "f_shirt_plain", "f_trousers_skirt", "f_shoes_hightops", "f_socks_berry", "f_gloves_bands"}}));
  player.CurrentSeasonData = {8, Clock().Now() + TimeSpan::Days(12.5)};
  for (int number = 0; number < WantedMonsters(); number++) player.MonsterPool.push_back(Monster(number));
  for (int team = 0; team < UserData::MAX_TEAMS; team++) player.Teams.push_back(std::make_shared<MonsterTeamData>());
  player.OnUpdatePlayerData();
  return player;
}

SamplePerson PersonAt(int place) {
  constexpr const char* names[] = {"Mirabel",     "Kenji",   "Aurora",  "Tomasz", "Lena",   "Otis",  "Nora",
                                   "Bartholomew", "Ida",     "明日香",  "Zoë",    "Milo",   "Priya", "Casimir",
                                   "Juno",        "Florian", "Saoirse", "Wren",   "Amadou", "Linnea"};
  return {"player" + std::to_string(place), names[size_t(place) % std::size(names)], int(3840 * std::pow(0.97, place))};
}
