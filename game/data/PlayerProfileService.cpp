#include "game/data/PlayerProfileService.h"

PlayerProfileData PlayerProfileService::OwnProfile() const {
  const UserData& player = *m_userData;
  PlayerProfileData profile;
  profile.playerId = player.PlayerId;
  profile.userName = player.DisplayName();
  profile.fame = player.Fame;
  profile.fameOnPreviousSeason = player.GetFameForLastSeason();
  profile.highestFame = player.HighestFame;
  profile.arenaLevel = player.ArenaLevel;
  profile.favoriteMonster = player.favoriteMonster;
  profile.trainerSkinId = player.trainerSkinID;
  profile.selectedTeamIndex = player.SelectedTeamIndex;
  profile.profileCreationDate = player.creationDateTime.Text();
  profile.wins = player.Wins;
  profile.loses = player.Loses;
  profile.monsters = player.MonsterPool;
  profile.skins = player.MonsterSkins;
  profile.monsterTeams = player.Teams;
  profile.monstersUsage = Json(player.monstersUsage);
  profile.ParseMonstersUsage();
  profile.Skin = player.CharacterConfig.Skin;
  if (std::shared_ptr<::Outfit> outfit = player.CharacterConfig.GetCurrentOutfit()) profile.Outfit = *outfit;
  return profile;
}

Task<std::optional<PlayerProfileData>> PlayerProfileService::RetrieveProfileData(std::string playerId) {
  if (playerId == m_userData->PlayerId) co_return OwnProfile();
  std::optional<PlayerProfileData> profile = m_playerProfilesCache.GetCachedValue(playerId);
  if (profile) co_return profile;
  Json request = Json::Object();
  request.Set("playerId", playerId);
  OnlineAnswer<Json> answer = co_await m_onlineService->ExecuteScript("GetPlayerProfile", std::move(request));
  if (answer) profile = PlayerProfileData::TryParse(answer.result);
  if (profile && profile->playerId != playerId) profile.reset();
  if (profile) m_playerProfilesCache.CacheValue(playerId, *profile);
  co_return profile;
}
