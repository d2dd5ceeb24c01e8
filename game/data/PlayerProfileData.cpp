#include "game/data/PlayerProfileData.h"

#include "game/base/GameConfig.h"
#include "game/data/GameDataLookups.h"
#include "game/data/PlayerRecords.h"
#include "game/records/player/Serializers.h"

float MonsterUsage::GetWinRate() const {
  int decided = usageCount.win + usageCount.lose;
  return decided == 0 ? 0 : float(usageCount.win) / float(decided);
}

std::optional<PlayerProfileData> PlayerProfileData::TryParse(const Json& result) {
  Json json = result.IsText() ? ReadStoredJson("[GetPlayerProfileData]", *result.text()) : result;
  if (!json.IsObject()) {
    LogError("[GetPlayerProfileData] - Error serializing/deserializing player profile response: no object");
    return {};
  }
  PlayerProfileData profile;
  Findings wrong = ReadJson(json, profile);
  if (!wrong.Empty()) LogWarning("[GetPlayerProfileData] - {}", wrong.Text());
  profile.GenerateMonstersDataFromInventory();
  profile.ParseMonstersUsage();
  if (profile.teamsData) profile.monsterTeams = ReadStoredTeams(profile.teamsData->Value);
  profile.GenerateSkinsDataFromInventory();
  ReadStored("The profile's skin", profile.serializedSkin, profile.Skin);
  profile.ParseOutfit();
  return profile;
}

void PlayerProfileData::GenerateMonstersDataFromInventory() {
  for (const ItemInstanceData& item : monstersInventory) {
    auto monster = std::make_shared<MonsterData>();
    auto race = item.CustomData.find("MonsterRaceID"), level = item.CustomData.find("Level");
    monster->monsterRaceID =
        race != item.CustomData.end() ? race->second : Replace(item.ItemId, GameConfig::MONSTER_ID_PREFIX, "");
    monster->level = level != item.CustomData.end() ? ParseNumber<int>(level->second).value_or(1) : 1;
    monster->monsterUID = item.ItemInstanceId;
    monsters.push_back(std::move(monster));
  }
}

namespace {
int RaceNumber(const std::shared_ptr<MonsterData>& monster) { return ParseNumber<int>(monster->monsterRaceID).value_or(0); }
}  // namespace

void PlayerProfileData::ParseMonstersUsage() {
  parsedMonstersUsage.clear();
  std::map<std::string, MonsterUsageInBattleCount> counts;
  Json json = monstersUsage.IsText() ? ReadStoredJson("The monsters' usage", *monstersUsage.text()) : monstersUsage;
  if (json.IsNull()) return;
  Findings wrong = ReadJson(json, counts);
  if (!wrong.Empty()) LogWarning("The monsters' usage: {}", wrong.Text());
  for (auto& monster : monsters)
    parsedMonstersUsage.push_back({monster, counts[GetFirstPreevoRaceIdFromMonster(monster->monsterRaceID)]});
  std::ranges::stable_sort(parsedMonstersUsage, {}, [](const MonsterUsage& usage) { return RaceNumber(usage.monsterData); });
}

void PlayerProfileData::GenerateSkinsDataFromInventory() {
  constexpr size_t prefix = std::string_view("MonsterSkin_").size();
  for (const ItemInstanceData& item : skinsInventory)
    if (item.ItemId.size() > prefix) skins.push_back({item.ItemId.substr(prefix), item.ItemInstanceId});
}

void PlayerProfileData::ParseOutfit() {
  std::vector<::Outfit> outfits = OutfitJSONSerializer::Deserialize(compressedOutfits);
  if (selectedOutfit >= 0 && selectedOutfit < int(outfits.size()))
    Outfit = std::move(outfits[size_t(selectedOutfit)]);
  else if (!outfits.empty())
    LogError("The profile has {} outfits, and wears number {}", outfits.size(), selectedOutfit);
}

int PlayerProfileData::GetAmountOfMonstersCollected() const {
  std::map<std::string, int> forms;  // counts each line of evolutions only once, by its first race
  for (auto& monster : monsters) {
    int& known = forms[GetFirstPreevoRaceIdFromMonster(monster->monsterRaceID)];
    known = std::max(known, 1 + GetAmountOfPreevosFromMonster(monster->monsterRaceID));
  }
  int amount = 0;
  for (auto& [race, count] : forms) amount += count;
  return amount;
}

const MonsterUsage* PlayerProfileData::GetMostUsedMonster() const {
  auto most = std::ranges::max_element(parsedMonstersUsage, {}, &MonsterUsage::GetTotalTimesUsed);
  return most == parsedMonstersUsage.end() ? nullptr : &*most;
}
const MonsterUsage* PlayerProfileData::GetHighestWinRateMonster() const {
  auto best = std::ranges::max_element(parsedMonstersUsage, {}, &MonsterUsage::GetWinRate);
  return best == parsedMonstersUsage.end() ? nullptr : &*best;
}

std::shared_ptr<MonsterData> PlayerProfileData::GetFavoriteMonster() const {
  std::vector<std::string_view> parts = Split(favoriteMonster, ':');
  std::optional<int> index = parts.size() == 2 ? ParseNumber<int>(parts[0]) : std::nullopt;
  if (index && *index >= 0 && *index < int(monsterTeams.size())) {
    auto& entries = monsterTeams[size_t(*index)]->monsterEntries;
    auto entry = std::ranges::find_if(entries, [&](auto& candidate) { return candidate.MonsterUID == parts[1]; });
    auto monster = std::ranges::find_if(monsters, [&](auto& candidate) { return candidate->monsterUID == parts[1]; });
    if (entry != entries.end() && monster != monsters.end()) {
      auto favorite = std::make_shared<MonsterData>(*entry, **monster);
      favorite->LoadTeamConfig(*entry);
      return favorite;
    }
  }
  if (!parsedMonstersUsage.empty()) return parsedMonstersUsage.front().monsterData;
  auto highest = std::ranges::max_element(monsters, {}, RaceNumber);
  return highest == monsters.end() ? nullptr : *highest;
}
