#include "game/ui/profile/PlayerProfileScreen/UIPlayerProfileData.h"

UIPlayerProfileData PlayerProfileDataConverter::Convert(const PlayerProfileData& profile) {
  auto copied = [](const MonsterUsage* usage) { return usage ? std::optional(*usage) : std::nullopt; };
  return {.playerId = profile.playerId,
          .userName = profile.userName,
          .fame = profile.fame,
          .fameOnPreviousSeason = profile.fameOnPreviousSeason,
          .highestFame = profile.highestFame,
          .arenaLevel = profile.arenaLevel,
          .favoriteMonster = profile.GetFavoriteMonster(),
          .trainerSkinId = profile.trainerSkinId,
          .outfit = profile.Outfit,
          .skin = profile.Skin,
          .selectedTeamIndex = profile.selectedTeamIndex,
          .profileCreationDate = profile.profileCreationDate,
          .wins = profile.wins,
          .loses = profile.loses,
          .monsters = profile.monsters,
          .monsterTeams = profile.monsterTeams,
          .skins = profile.skins,
          .monstersUsage = profile.parsedMonstersUsage,
          .amountOfMonstersCollected = profile.GetAmountOfMonstersCollected(),
          .amountOfSkinsCollected = profile.GetAmountOfSkinsCollected(),
          .mostUsedMonster = copied(profile.GetMostUsedMonster()),
          .highestWinRateMonster = copied(profile.GetHighestWinRateMonster())};
}
