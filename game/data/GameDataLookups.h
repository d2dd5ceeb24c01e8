#pragma once
// Searches in the definitions that several screens and services need.
#include "game/data/GameDataManager.h"
#include "game/records/battle/MonsterDataInBattle.h"

/// The rank that players see.
enum class VisualRank {
  BRONZE_1,
  BRONZE_2,
  BRONZE_3,
  SILVER_1,
  SILVER_2,
  SILVER_3,
  GOLD_1,
  GOLD_2,
  GOLD_3,
  DIAMOND_1,
  DIAMOND_2,
  DIAMOND_3,
  CHAMPION_1,
  CHAMPION_2,
  CHAMPION_3,
  STAR_1,
  STAR_2,
  STAR_3,
  SUPERSTAR
};
ENUM(VisualRank, BRONZE_1, BRONZE_2, BRONZE_3, SILVER_1, SILVER_2, SILVER_3, GOLD_1, GOLD_2, GOLD_3, DIAMOND_1, DIAMOND_2,
     DIAMOND_3, CHAMPION_1, CHAMPION_2, CHAMPION_3, STAR_1, STAR_2, STAR_3, SUPERSTAR)

/// The lowest fame of each rank.
inline constexpr std::pair<int, VisualRank> VisualRankDefs[] = {
    {0, VisualRank::BRONZE_1},      {100, VisualRank::BRONZE_2},    {200, VisualRank::BRONZE_3},    {300, VisualRank::SILVER_1},
    {400, VisualRank::SILVER_2},    {500, VisualRank::SILVER_3},    {600, VisualRank::GOLD_1},      {700, VisualRank::GOLD_2},
    {800, VisualRank::GOLD_3},      {1000, VisualRank::DIAMOND_1},  {1200, VisualRank::DIAMOND_2},  {1400, VisualRank::DIAMOND_3},
    {1700, VisualRank::CHAMPION_1}, {2000, VisualRank::CHAMPION_2}, {2300, VisualRank::CHAMPION_3}, {2600, VisualRank::STAR_1},
    {2900, VisualRank::STAR_2},     {3100, VisualRank::STAR_3},     {3500, VisualRank::SUPERSTAR}};

VisualRank GetVisualRankFromFame(int fame);
/// Gives 0 if the fame is too low for every arena.
int GetArenaForFame(int fame);

/// Finds an item by its id, in upper or lower case. Null if there is none.
const ItemDefinition* InCatalog(std::string_view itemId);
/// The mall sells things for real money through tickets, which the phone's store sells. This finds the ticket with this price, in
/// hundredths.
const ItemDefinition* TicketFor(int price);

/// Gives the races that aren't the evolution of another one.
std::vector<const MonsterDef*> GetAllNonEvolvedMonsters();
/// Gives the race with which the evolutions to this one begin, or the race itself if there is none.
std::string GetFirstPreevoRaceIdFromMonster(std::string_view evolvedMonsterRaceId);
/// Counts the evolutions that lead to this race.
int GetAmountOfPreevosFromMonster(std::string_view monsterRaceId);

/// Computes how many points the monster's attribute levels have cost, and also stores that in the monster.
int GetAssignedAttributePoints(MonsterData& monster);
/// Gives the total cost of each level of an attribute. A race's main attributes have another curve than the others.
const CurveData& AttributeCostCurve(const MonsterDef& race, Attribute attribute);

/// Gives -1 if the monster can't learn anything more.
int GetNextSkillToLearn(const MonsterData& monster);
int GetNextStyleToLearn(const MonsterData& monster);
/// Whether the monster has the highest level, or enough candy to reach it.
bool MonsterHasExperienceToMaxLevel(const MonsterData& monster);

/// Empty if the race is unknown, or has no such skin.
Asset<FamilySkinDef> GetBaseSkinForMonster(std::string_view monsterRaceId);
/// Gives the family of skins with this id. Empty if there is none.
Asset<FamilySkinDef> FindSkin(std::string_view id);
/// Gives the chosen skin, or else the race's base skin.
Asset<FamilySkinDef> GetSkinDef(const MonsterSkinData& skin);
/// Gives the key of the name for a race's look in this family of skins.
const std::string& NameOfSkin(const FamilySkinDef& family, const std::string& race);
/// Gives a race's look in a skin, or else in its base skin. Null if there is neither; then the log reports an error.
const MonsterSkinDef* GetSkinDefForSkin(const MonsterSkinData& skin);

/// Gives the default arena if the id is unknown.
const BattleStageDefs::BattleStageDef& GetStageDefByArenaId(std::string_view arenaId);

// These make monsters for a battle as a game server does. Empty if the race is unknown.
std::optional<MonsterDataInBattle> CreateMonster(const MonsterData& monster);
std::optional<MonsterDataInBattle> CreateMonster(std::string_view monsterRaceId, int level);
/// Computes everything that depends on the level. The monster gets full health, and the energy for a battle's start.
void UpdateMonsterStats(MonsterDataInBattle& monster);
