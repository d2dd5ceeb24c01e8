#pragma once
// Rules over the tables that screens and services share.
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

/// The fame from which on each rank is reached, lowest first.
inline constexpr std::pair<int, VisualRank> VisualRankDefs[] = {
    {0, VisualRank::BRONZE_1},      {100, VisualRank::BRONZE_2},    {200, VisualRank::BRONZE_3},    {300, VisualRank::SILVER_1},
    {400, VisualRank::SILVER_2},    {500, VisualRank::SILVER_3},    {600, VisualRank::GOLD_1},      {700, VisualRank::GOLD_2},
    {800, VisualRank::GOLD_3},      {1000, VisualRank::DIAMOND_1},  {1200, VisualRank::DIAMOND_2},  {1400, VisualRank::DIAMOND_3},
    {1700, VisualRank::CHAMPION_1}, {2000, VisualRank::CHAMPION_2}, {2300, VisualRank::CHAMPION_3}, {2600, VisualRank::STAR_1},
    {2900, VisualRank::STAR_2},     {3100, VisualRank::STAR_3},     {3500, VisualRank::SUPERSTAR}};

VisualRank GetVisualRankFromFame(int fame);
/// 0 below every arena's fame.
int GetArenaForFame(int fame);

/// By its id in any case; none when the catalog lacks it.
const ItemDefinition* InCatalog(std::string_view itemId);
/// What the phone's store sells for the mall to take in payment: the ticket of that price, in hundredths.
const ItemDefinition* TicketFor(int price);

/// The races that no other becomes.
std::vector<const MonsterDef*> GetAllNonEvolvedMonsters();
/// Where the line of evolutions to this race begins; the race itself when nothing becomes it.
std::string GetFirstPreevoRaceIdFromMonster(std::string_view evolvedMonsterRaceId);
/// How many evolutions lead to it.
int GetAmountOfPreevosFromMonster(std::string_view monsterRaceId);

/// What its attribute levels have cost; also stored in the monster.
int GetAssignedAttributePoints(MonsterData& monster);
/// What one level of an attribute has cost in all. Races have main attributes with a curve of their own.
const CurveData& AttributeCostCurve(const MonsterDef& race, Attribute attribute);

/// -1 when there is nothing more to learn.
int GetNextSkillToLearn(const MonsterData& monster);
int GetNextStyleToLearn(const MonsterData& monster);
/// It is at the highest level, or has the candy for all of them.
bool MonsterHasExperienceToMaxLevel(const MonsterData& monster);

/// None for an unknown skin's race without a base skin.
Asset<FamilySkinDef> GetBaseSkinForMonster(std::string_view monsterRaceId);
Asset<FamilySkinDef> GetSkinDef(const MonsterSkinData& skin);
/// The text key of what the race's look is called.
const std::string& NameOfSkin(const FamilySkinDef& family, const std::string& race);
/// How the race looks in that skin, else in its base skin; none, with an error in the log, when it has none.
const MonsterSkinDef* GetSkinDefForSkin(const MonsterSkinData& skin);

/// The default arena for an unknown id.
const BattleStageDefs::BattleStageDef& GetStageDefByArenaId(std::string_view arenaId);

// Battle monsters, as a game server makes them. None for an unknown race.
std::optional<MonsterDataInBattle> CreateMonster(const MonsterData& monster);
std::optional<MonsterDataInBattle> CreateMonster(std::string_view monsterRaceId, int level);
/// Full health and the start's energy, at its present level.
void UpdateMonsterStats(MonsterDataInBattle& monster);
