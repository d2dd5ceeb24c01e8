#include "engine/base/Find.h"
#include "game/base/DataKeys.h"
#include "game/contracts/LastSeasonsFameList.h"
#include "game/data/BotVisualsGenerator.h"
#include "game/data/GameDataLookups.h"
#include "game/data/PlayerProfileData.h"
#include "game/records/player/Serializers.h"
#include "localworld/battles/Combatant.h"
#include "localworld/functions/Functions.h"

namespace {
BotVisualsGenerator::Look LookOf(const LocalPlayer& player, int fame) {
  if (player.isBot) return BotVisualsGenerator::GenerateVisuals(player.displayName, fame).value_or(BotVisualsGenerator::Look());
  Skin skin = SkinJSONSerializer::Deserialize(player.ReadOnlyData(TRAINER_SKIN_DATA_KEY));
  return {skin, OutfitOf(player, skin.gender)};
}

int NumberIn(const UserDataRecords& data, const char* key) {
  auto found = data.find(key);
  return found == data.end() ? 0 : ParseNumber<int>(found->second.Value).value_or(0);
}
}  // namespace

/// What each player may know of another. Null if the player is unknown.
Json GetPlayerProfile(FunctionCall& call) {
  const LocalPlayer* player = call.backend.players.Find(call.argument["playerId"].AsText());
  if (!player) return {};
  auto statistic = [&](const char* name) { return ValueOr(player->statistics, name); };
  PlayerProfileData profile;
  profile.playerId = player->id;
  profile.userName = player->displayName;
  profile.profileCreationDate = player->created.Text();

  profile.fame = statistic(FAME_KEY);
  profile.highestFame = std::max(profile.fame, NumberIn(player->readOnlyData, HIGHEST_FAME_KEY));
  LastSeasonsFameList seasons;
  if (std::string known = player->ReadOnlyData(LAST_SEASONS_FAME_LIST); !known.empty()) seasons.Deserialize(known);
  profile.fameOnPreviousSeason = seasons.GetFameForSeason(call.backend.seasons.Number() - 1);
  profile.arenaLevel = GetArenaForFame(profile.fame);
  profile.wins = statistic("Wins");
  profile.loses = statistic("Loses");

  for (const ItemInstanceData& item : player->inventory) {
    if (item.ItemClass == "Monster") profile.monstersInventory.push_back(item);
    if (item.ItemClass == "MonsterSkin") profile.skinsInventory.push_back(item);
  }
  profile.monstersUsage = Json(player->ReadOnlyData(MONSTER_USAGE_KEY));
  if (auto teams = player->data.find(PlayfabKeys::TEAMS); teams != player->data.end()) profile.teamsData = teams->second;
  profile.selectedTeamIndex = NumberIn(player->data, PlayfabKeys::SELECTED_TEAM);
  if (auto favourite = player->data.find(FAVORITE_MONSTER_KEY); favourite != player->data.end())
    profile.favoriteMonster = favourite->second.Value;

  BotVisualsGenerator::Look look = LookOf(*player, profile.fame);
  profile.serializedSkin = SkinJSONSerializer::Serialize(look.Skin);
  profile.compressedOutfits = OutfitJSONSerializer::Serialize({look.Outfit});  // only the outfit that is worn
  return WriteJson(profile, {.leaveNullsOut = true});
}
