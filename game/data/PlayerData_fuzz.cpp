// Starts the menu with damaged records of a player. This must always work, whatever the backend has stored.
#include <cstdlib>

#include "game/data/GameDataLookups.h"
#include "game/data/MonsterRepair.h"
#include "game/data/TestGameData.h"
#include "game/data/UserDataParseService.h"

namespace {
struct PlayerFile {
  std::vector<ItemInstanceData> UserInventory;
  UserDataRecords UserData, UserReadOnlyData;
  std::vector<StatisticsData> PlayerStatistics;
  std::map<std::string, int> UserVirtualCurrency;
  DESCRIBE(PlayerFile, Nothing, FIELDS(UserInventory, UserData, UserReadOnlyData, PlayerStatistics, UserVirtualCurrency))
};

void Require(bool holds, const char* what) {
  if (holds) return;
  std::fprintf(stderr, "the player can't be used: %s\n", what);
  std::abort();
}

/// Does what the menu does first with the player's data.
void Use(UserData& player) {
  Require(player.Teams.size() == UserData::MAX_TEAMS, "teams");
  Require(player.SelectedTeamIndex >= 0 && player.SelectedTeamIndex < UserData::MAX_TEAMS, "the selected team");
  for (auto& team : player.Teams)
    for (const MonsterTeamEntry& entry : team->monsterEntries) {
      std::shared_ptr<MonsterData> monster = player.FindMonster(entry.MonsterUID);
      Require(monster != nullptr, "a team's monster");
      monster->LoadTeamConfig(entry);
      ValidateStyle(*monster);
      ValidateSkills(*monster, true);
      ValidateAttributeLevels(*monster, true);
      Require(GetSkinDefForSkin(monster->SelectedSkinData) != nullptr, "a monster's skin");
    }
  for (auto& chest : player.Chests) Require(chest->CalculateAcceleratePrice() > 0 && chest->ChestDef, "a chest");
  for (auto& egg : player.Eggs) Require(egg->GetCurrentState() != ContainerState::Empty || egg->ItemInstanceId.empty(), "an egg");
  Require(player.CharacterConfig.GetCurrentOutfit() != nullptr, "the outfit");
  player.OnUpdatePlayerData();
  Require(!player.GetPoolConfigHash().empty(), "the teams' text");
}
}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  static const TestGameData content;
  PlayerFile file;
  (void)ReadJson(std::string_view(reinterpret_cast<const char*>(data), size), file);
  GetPlayerCombinedInfoResultData answer;
  answer.UserInventory = std::move(file.UserInventory);
  answer.UserData = std::move(file.UserData);
  answer.UserReadOnlyData = std::move(file.UserReadOnlyData);
  answer.PlayerStatistics = std::move(file.PlayerStatistics);
  answer.UserVirtualCurrency = std::move(file.UserVirtualCurrency);
  UserData player;
  UserDataParseService service;
  for (int arrival = 0; arrival < 2; arrival++) {
    service.Parse(player, answer);
    Use(player);
  }
  return 0;
}
