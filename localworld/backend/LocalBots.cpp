#include "localworld/backend/LocalBots.h"

#include <algorithm>
#include <cmath>

#include "game/base/DataKeys.h"
#include "game/data/PlayerProfileData.h"

namespace {
/// Gives many bots little fame, and a few of them very much.
int FameOf(size_t place, size_t count) {
  constexpr double highest = 3900;
  return int(highest * std::pow(1 - double(place) / double(count), 1.7));
}

/// Gives the bot more monsters the more fame it has. The first five will be its team.
void GiveMonsters(LocalPlayer& bot, int fame, const DefinitionTables& tables, Random& random) {
  const std::vector<MonsterDef>& races = tables.MonsterDefs.AsList();
  std::map<std::string, MonsterUsageInBattleCount> usage;  // by the first form's race
  for (int i = 0, count = 5 + fame / 300; i < count; i++) {
    int level = std::clamp(1 + fame / 400 + random.Whole(-1, 1), 1, 10);
    const MonsterDef& race = FormAt(level, races[size_t(random.Whole(0, int(races.size()) - 1))], tables);
    std::string line = FormAt(1, race, tables).monsterRaceID;
    if (usage.contains(line)) continue;
    ItemInstanceData monster;
    monster.ItemId = "Monster_" + std::string(race.monsterRaceID);
    monster.ItemClass = "Monster";
    monster.ItemInstanceId = bot.id + std::to_string(i);
    monster.CustomData["Level"] = std::to_string(level);
    bot.inventory.push_back(std::move(monster));
    int battles = fame / (5 + 3 * i) + random.Whole(1, 6), won = battles * random.Whole(35, 75) / 100;
    usage[line] = {won, random.Whole(0, 2), battles - won};
  }
  bot.SetReadOnlyData(MONSTER_USAGE_KEY, WriteJson(usage).Text());
}

LocalPlayer BotCalled(const std::string& name, int fame, const DefinitionTables& tables, Random random) {
  LocalPlayer bot;
  bot.isBot = true;
  bot.id = HashOf("bot " + name).substr(0, 16);
  bot.displayName = name;
  bot.created = *DateTime::Parse("2025-01-08T12:00:00Z") + TimeSpan::Days(random.Whole(0, 350));
  bot.statistics = {{FAME_KEY, fame}, {FAME_HIDDEN_KEY, fame}, {"Wins", 4 + fame / 6}, {"Loses", 3 + fame / 9}};
  bot.SetReadOnlyData(HIGHEST_FAME_KEY, std::to_string(fame + random.Whole(0, fame / 10)));
  GiveMonsters(bot, fame, tables, random);
  return bot;
}
}  // namespace

std::vector<LocalPlayer> MakeBots(const LocalTitle& title) {
  std::vector<LocalPlayer> bots;
  for (size_t place = 0; place < title.bots.size(); place++)
    bots.push_back(BotCalled(title.bots[place], FameOf(place, title.bots.size()), *title.tables, Random(place + 1)));
  return bots;
}

void AddBots(LocalPlayers& players, const LocalTitle& title) {
  for (LocalPlayer& bot : MakeBots(title))
    if (!players.Find(bot.id)) players.Add(std::move(bot));
}

const LocalPlayer& AnyBotNear(int fame, const LocalPlayers& players, Random& random) {
  constexpr size_t choice = 6;
  std::vector<const LocalPlayer*> bots;
  for (auto& [id, bot] : players.Bots()) bots.push_back(&bot);
  std::ranges::sort(bots, {}, [&](const LocalPlayer* bot) { return std::abs(bot->statistics.at(FAME_KEY) - fame); });
  return *bots.at(size_t(random.Whole(0, int(std::min(choice, bots.size())) - 1)));
}

const MonsterDef& FormAt(int level, const MonsterDef& race, const DefinitionTables& tables) {
  auto before = std::ranges::find_if(tables.MonsterEvolutionDefs, [&](const MonsterEvolutionDef& evolution) {
    return evolution.evoMonsterRaceID == race.monsterRaceID && evolution.evoLevel > level;
  });
  return before == tables.MonsterEvolutionDefs.end() ? race : FormAt(level, *tables.MonsterDefs[before->monsterRaceID], tables);
}
