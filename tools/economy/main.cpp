// Simulates weeks of made-up players, with the game's own tables and the local world's rules, and says whether the game stays
// worth coming back to. How often they win follows from their skill and from whom they meet, as balance has measured it.
//   economy [days] [players]       of each habit; ends with 1 when an aim doesn't hold
//   economy HABIT [days]           tells what is new in each session of one of them
#include <fmt/core.h>
#include <set>

#include "engine/base/Find.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/base/DataKeys.h"
#include "game/base/GameConfig.h"
#include "game/contracts/OnlinePurchases.h"
#include "game/data/GameDataLookups.h"
#include "game/data/MonsterGrowth.h"
#include "game/data/TestGameData.h"
#include "localworld/TestWorld.h"
#include "localworld/battles/Bot.h"
#include "localworld/battles/Combatant.h"
#include "localworld/battles/Rewards.h"
#include "localworld/chests/LocalChests.h"
#include "localworld/functions/Functions.h"
#include "localworld/social/LocalShop.h"

namespace {
constexpr const char *gold = PlayfabKeys::CURRENCY_NAME_GOLD, *gems = PlayfabKeys::CURRENCY_NAME_GEMS,
                     *stones = PlayfabKeys::CURRENCY_NAME_RAINBOW_STONES;

/// How good each grade of bots is: whoever is 1 better wins ten of eleven battles.
constexpr std::array<double, Bot::grades> strengths = {0, 1.5, 3.2, 3.9, 4.7};
constexpr double strengthOfAMonster = 0.6;  // for each monster that the other side lacks

double StrengthFor(int fame) {
  double grade = Bot::GradeForFame(fame);
  auto lower = size_t(grade);
  return std::lerp(strengths[lower], strengths[std::min(lower + 1, strengths.size() - 1)], grade - double(lower));
}

/// How somebody plays.
struct Habit {
  const char* name;
  std::vector<int> hours;  // at which a day's sessions begin
  int battles;             // in each of them
  double skill;            // a child has 0.5
  int gems = 0;            // bought every other week
  bool isLoyal = false;    // fights with the strongest five, whatever else could grow
};
const std::vector<Habit> habits = {
    {"quick", {19}, 4, 3.3},  // ten minutes a day
    {"usual", {8, 19}, 6, 3.3},
    {"good", {8, 19}, 6, 4.5},
    {"bad", {8, 19}, 6, 0.5},
    {"buyer", {8, 19}, 6, 3.3, 550},
    {"loyal", {8, 19}, 6, 3.3, 0, true},
    {"keen", {8, 12, 16, 19, 22}, 10, 4.1},  // two hours a day
};

/// What a player has, and has done so far, in the evening of a day.
struct Evening {
  double arena = 0;
  double level = 0;  // of the five strongest
  double evolved = 0, monsters = 0, races = 0, skills = 0, clothes = 0, colours = 0;
  double gold = 0, gems = 0, stones = 0;
  double idle = 0;   // sessions without anything new
  double wait = 0;   // the most days in a row without anything new
  double grown = 0;  // sessions that brought more to fight with, or an arena: who comes for that doesn't care for clothes
};

class Life {
 public:
  Life(const Habit& habit, uint64_t seed) : m_habit(habit), m_random(seed) {
    Random::SeedShared(seed);
    m_backend.LogIn(m_player, Json::Object(), true);
    m_races = Races();
    m_clothes = Count("Garment");
    m_sum.arena = GetArenaForFame(0);
  }

  Evening LiveADay() {
    DateTime morning = Clock().Now();
    m_news.clear();
    for (int hour : m_habit.hours) {
      Clock().Set(morning + TimeSpan::Hours(hour));
      m_news.emplace_back();
      m_hasGrown = false;
      Play();
      m_sum.grown += m_hasGrown;
      m_sum.idle += m_news.back().empty();
      if (!m_news.back().empty()) m_lastNews = m_day;
    }
    m_sum.wait = std::max(m_sum.wait, double(m_day - m_lastNews));
    Clock().Set(morning + TimeSpan::Days(1));
    m_day++;
    return Sum();
  }
  /// What was new in each of the day's sessions.
  const std::vector<std::string>& News() const { return m_news; }
  int Has(const std::string& currency) const { return m_player.currencies.at(currency); }
  /// What the nearest step of the team lacks.
  std::string Goal() {
    std::optional<Step> nearest;
    std::string name;
    for (ItemInstanceData* monster : Team())
      if (std::optional<Step> step = NextStep(*monster); step && (!nearest || step->candy < nearest->candy))
        nearest = step, name = Race(*monster).name;
    return nearest ? fmt::format("{} lacks {} candy and {} gold", name, nearest->candy, std::max(0, nearest->gold - Has(gold)))
                   : "the team is grown up";
  }
  /// By currency, and candy.
  std::map<std::string, double> EarnedADay() const {
    std::map<std::string, double> earned;
    for (auto& [currency, spent] : m_spent) earned[currency] = double(Has(currency) + spent) / m_day;
    for (auto& [monster, amount] : Candy()) earned["candy"] += double(amount) / m_day;
    return earned;
  }

 private:
  void Play() {
    m_backend.seasons.Update();
    if (m_habit.gems > 0 && std::exchange(m_bought, m_day / 14) != m_day / 14) m_player.currencies[gems] += m_habit.gems;
    VisitMall();
    Call(RequestDailyChest);
    for (int i = 0; i < m_habit.battles; i++) {
      OpenContainers();
      Fight();
    }
    OpenContainers();
    WatchAdvertisements();
    Spend();
  }

  bool TellGrowth(const std::string& news) { return m_hasGrown = Tell(news); }
  bool Tell(const std::string& news) {
    m_news.back() += (m_news.back().empty() ? "" : ", ") + news;
    return true;
  }

  void Fight() {
    int fame = m_player.statistics[FAME_KEY];
    Outcome outcome{.fame = fame, .othersFame = fame + fame * m_random.Whole(0, 10) / 100, .againstBot = true};
    int team = int(Team().size()), others = MonstersAgainst(team, fame);
    double lead = m_habit.skill - StrengthFor(outcome.othersFame) + strengthOfAMonster * (team - others);
    outcome.won = m_random.Float() < 1 / (1 + std::pow(10, -lead));
    outcome.lost = !outcome.won;
    outcome.knockOuts = outcome.won ? others : m_random.Whole(0, others - 1);
    Pay(m_backend, &m_player, VerdictFor(outcome));
    Clock().Advance(TimeSpan::Seconds(150));
    fame = m_player.statistics[FAME_KEY];
    if (int arena = GetArenaForFame(fame); arena > m_sum.arena) TellGrowth(fmt::format("ARENA {}", m_sum.arena = arena));
    if (VisualRank rank = GetVisualRankFromFame(fame); rank > m_rank) Tell(std::string(NameOf(m_rank = rank)));
  }

  // --- Chests and eggs ---

  Json Call(ServerFunction function, const Json& argument = {}) {
    FunctionCall call{m_backend, m_player, argument};
    return function(call);
  }
  bool Use(const ItemInstanceData& item, const char* action, bool accelerate = false) {
    OpenChestResult result;
    ReadJson(Call(UseContainer, WriteJson(UseContainerRequest{item.ItemInstanceId, accelerate, action})), result).ThrowIfAny();
    m_spent[gems] += result.GemsPaid.value_or(0);
    return result.resultCode == OpenChestResultCode::OPENED;
  }
  void OpenContainers() {
    std::vector<ItemInstanceData> items = m_player.inventory;
    for (const ItemInstanceData& item : items) {
      bool isContainer = item.ItemClass == "Chest" || item.ItemClass == "Egg";
      if (!isContainer || Use(item, "open")) continue;
      const ChestDef* chest = ChestDefOf(m_backend, item);
      if (chest && chest->monstersToDefeat > 0) continue;
      Use(item, "unlock");
      if (m_habit.gems > 0 && Has(gems) > 100) Use(item, "open", true);
    }
    std::set<std::string> races = Races();
    for (const std::string& race : races)
      if (!m_races.contains(race)) TellGrowth("new " + Tables().MonsterDefs[race]->name);
    m_races = std::move(races);
    if (int clothes = Count("Garment"); std::exchange(m_clothes, clothes) < clothes) Tell("finds clothes");
  }
  void WatchAdvertisements() {
    try {
      while (true) Call(GetAdReward);
    } catch (const std::exception&) {  // none is left
    }
  }

  // --- Monsters ---

  int Count(std::string_view itemClass) const {
    return int(std::ranges::count(m_player.inventory, itemClass, &ItemInstanceData::ItemClass));
  }
  /// What the backend keeps with a monster.
  static std::string& Custom(ItemInstanceData& monster, const char* key, const std::string& otherwise) {
    return monster.CustomData.try_emplace(key, otherwise).first->second;
  }
  static int Level(ItemInstanceData& monster) { return std::stoi(Custom(monster, "Level", "1")); }
  static const MonsterDef& Race(ItemInstanceData& monster) {
    return *Tables().MonsterDefs[Custom(monster, "MonsterRaceID", monster.ItemId.substr(std::string("Monster_").size()))];
  }
  std::vector<ItemInstanceData*> Monsters() {
    std::vector<ItemInstanceData*> monsters;
    for (ItemInstanceData& item : m_player.inventory)
      if (item.ItemClass == "Monster") monsters.push_back(&item);
    return monsters;
  }
  /// All that the player has ever had.
  std::set<std::string> Races() {
    std::set<std::string> races = m_races;
    for (ItemInstanceData* monster : Monsters()) races.insert(Race(*monster).monsterRaceID);
    return races;
  }
  const MonsterEvolutionDef* EvolutionOf(ItemInstanceData& monster) {
    return FindIn(Tables().MonsterEvolutionDefs, Race(monster).ID(), &MonsterEvolutionDef::monsterRaceID);
  }
  /// The five that are raised at present: what will become something new, what is rare, what is strong.
  std::vector<ItemInstanceData*> Team() {
    std::vector<ItemInstanceData*> team = Monsters();
    std::ranges::stable_sort(team, std::greater(), [this](ItemInstanceData* monster) {
      const MonsterEvolutionDef* next = EvolutionOf(*monster);
      bool isPromising = next && !m_races.contains(next->evoMonsterRaceID);
      int level = Level(*monster);
      if (m_habit.isLoyal) return level;
      return level == GameConfig::MONSTER_MAXLEVEL ? -1 : level + Race(*monster).tierLevel + 3 * isPromising;
    });
    team.resize(std::min<size_t>(team.size(), MonsterTeamData::MAX_MONSTERS_PER_TEAM));
    return team;
  }
  void StoreTeam() {
    MonsterTeamData team;
    for (ItemInstanceData* monster : Team()) team.monsterEntries.emplace_back().MonsterUID = monster->ItemInstanceId;
    m_player.SetData(PlayfabKeys::TEAMS, WriteJson(std::vector{team}).Text());
  }

  /// All that each has ever got.
  std::map<std::string, int> Candy() const {
    std::map<std::string, int> candy;
    if (std::string text = m_player.ReadOnlyData(PlayfabKeys::EXP_MAP); !text.empty()) ReadJson(text, candy).ThrowIfAny();
    return candy;
  }

  // --- Purchases ---

  bool Buy(const char* currency, int price) {
    if (Has(currency) < price) return false;
    m_player.currencies[currency] -= price;
    m_spent[currency] += price;
    return true;
  }
  /// What a monster's evolution, or its next level, takes.
  struct Step {
    const MonsterEvolutionDef* evolution = nullptr;  // none for a level
    int candy = 0;                                   // that is still missing
    int gold = 0;
  };
  std::optional<Step> NextStep(ItemInstanceData& monster) {
    MonsterData known;
    known.monsterRaceID = Race(monster).monsterRaceID;
    known.level = Level(monster);
    known.totalCandy = Candy()[monster.ItemInstanceId];
    MonsterGrowth growth(known);
    if (growth.evolution) return Step{growth.evolution, 0, growth.evolution->gold};
    if (growth.IsLast()) return {};
    return Step{nullptr, std::max(0, growth.candyNeeded - growth.candy), growth.gold};
  }
  /// Whether the backend grants it, for its price.
  bool Wish(ServerFunction function, const ItemInstanceData& monster, int skill = -1) {
    int before = Has(gold);
    Json answer = Call(function, Json::Object({{"monsterItemId", monster.ItemInstanceId}, {"skillId", skill}}));
    m_spent[gold] += before - Has(gold);
    return answer["success"].AsBool().value_or(false);
  }
  bool Grow(ItemInstanceData& monster) {
    std::optional<Step> step = NextStep(monster);
    if (!step || step->candy > 0) return false;
    if (!Wish(step->evolution ? EvolveMonster : LevelUpMonster, monster)) return m_saves = true, false;
    if (!step->evolution) return TellGrowth(fmt::format("{} {}", Race(monster).name, Level(monster)));
    m_races.insert(step->evolution->evoMonsterRaceID);
    m_sum.evolved++;
    return TellGrowth("EVOLVES into " + Race(monster).name);
  }
  bool Learn(ItemInstanceData& monster) {
    for (const MonsterSkillDef& skill : Tables().MonsterSkillDefs) {
      bool fits = skill.MonsterRaceID == Race(monster).monsterRaceID && skill.MinLevel <= Level(monster) && skill.Price > 0;
      if (!fits || skill.Price * (m_saves ? 3 : 1) > Has(gold)) continue;
      if (!m_learned.insert(monster.ItemInstanceId + skill.SkillName).second) continue;
      if (!Wish(LearnSkill, monster, skill.SkillId)) continue;
      m_sum.skills++;
      return TellGrowth("skill " + skill.SkillName);
    }
    return false;
  }
  /// The dearest that costs at most so much.
  bool BuyItem(std::string_view itemClass, const char* currency, int most) {
    const ItemDefinition* best = nullptr;
    auto price = [&](const ItemDefinition& item) { return int(item.PriceIn(currency)); };
    for (const ItemDefinition& item : m_backend.title.catalog) {
      bool fits = item.ItemClass == itemClass && !item.ItemId.starts_with("m_") && price(item) > 0 && price(item) <= most;
      bool isOwned = std::ranges::count(m_player.inventory, item.ItemId, &ItemInstanceData::ItemId) > 0;
      if (fits && !isOwned && (!best || price(item) > price(*best))) best = &item;
    }
    if (!best || !Buy(currency, price(*best))) return false;
    m_backend.Grant(m_player, best->ItemId);
    m_clothes = Count("Garment");
    return Tell("buys " + best->DisplayName);
  }

  /// What lies in the mall today and is paid in that currency; gold, gems and candy aren't what one saves for.
  std::vector<ShopItem> MallGoods(const std::string& currency) const {
    std::vector<ShopItem> goods;
    for (auto& section : ShopFor(m_player).Children)
      for (auto& shelf : section->Children)
        for (auto& sold : shelf->Children)
          if (auto* item = dynamic_cast<const ShopItem*>(sold.get());
              item && item->Currency == currency && !item->Bought && !item->ItemId.starts_with("Bundle"))
            goods.push_back(*item);
    return goods;
  }
  bool BuyInMall(const ShopItem& item) {
    bool isFixed = item.ItemType.ends_with("_FIXED");
    Json wanted = Json::Object({{isFixed ? "Fixed_ItemID" : "UID", isFixed ? item.ItemId : item.UID}});
    std::optional<PurchaseResultData> bought = SellTo(m_backend, m_player, wanted.Text());
    if (!bought) return false;
    for (auto& [currency, amount] : bought->currencySpent) m_spent[currency] += amount;
    return true;
  }
  /// Takes the gift, and saves for one thing at a time, which ten days' earnings must pay.
  void VisitMall() {
    constexpr int days = 10;
    for (const ShopItem& item : MallGoods(gems))
      if (item.Price == 0) BuyInMall(item);
    for (const char* currency : {gold, gems}) {
      std::vector<ShopItem> goods = MallGoods(currency);
      double most = Has(currency) + days * double(Has(currency) + m_spent[currency]) / (m_day + 1);
      std::erase_if(goods, [&](const ShopItem& item) { return item.Price > most || IsUseless(item); });
      if (goods.empty()) continue;
      std::string& wish = m_wishes[currency];
      auto wished = std::ranges::find(goods, wish, &ShopItem::ItemId);
      if (wished == goods.end()) wished = goods.begin() + m_random.Whole(0, int(goods.size()) - 1);
      wish = wished->ItemId;
      if (wished->Price > Has(currency) || !BuyInMall(*wished)) continue;
      Tell("buys " + wish);
      wish.clear();
    }
  }
  bool IsUseless(const ShopItem& item) const {
    return item.ItemId.starts_with("Monster") &&
           std::ranges::count(m_player.inventory, item.ItemId, &ItemInstanceData::ItemId) > 0;
  }

  /// First the team's growth, then what it learns, then the others, then what is pretty.
  void Spend() {
    for (bool bought = true; bought;) {
      bought = m_saves = false;
      for (ItemInstanceData* monster : Team()) bought |= Grow(*monster);
      for (ItemInstanceData* monster : Team()) bought = bought || Learn(*monster);
      const BundleDef& bag = *Tables().BundleDefs[4];
      if (!bought && m_saves && m_habit.gems > 0 && Buy(gems, bag.gemsPrice)) {
        bought = true;
        m_player.currencies[gold] += bag.goldReward;
      }
      for (ItemInstanceData* monster : Monsters()) bought = bought || (!m_saves && Grow(*monster));
    }
    BuyItem("Garment", gold, Has(gold) / 3);
    BuyItem("Garment", gems, Has(gems) / 3);
    int roll = GameDataManager::Instance().MonsterSkinDefs.front()->ColorReRollPrice;
    if (Buy(stones, roll)) m_sum.colours += Tell("new colours");
    StoreTeam();
  }

  Evening Sum() {
    std::vector<int> levels;
    for (ItemInstanceData* monster : Monsters()) levels.push_back(Level(*monster));
    std::ranges::sort(levels, std::greater());
    m_sum.level = 0;
    for (size_t i = 0; i < 5; i++) m_sum.level += double(levels[i]) / 5;
    m_sum.monsters = double(levels.size());
    m_sum.races = double(m_races.size());
    m_sum.clothes = m_clothes;
    m_sum.gold = Has(gold), m_sum.gems = Has(gems), m_sum.stones = Has(stones);
    return m_sum;
  }

  /// Holds the clock still until it is moved. Made before the world.
  struct Calendar {
    Calendar() { Clock().Set(*DateTime::Parse("2026-05-04T00:00:00Z")); }
    ~Calendar() { Clock().Reset(); }
  };

  const Habit& m_habit;
  Random m_random;
  Calendar m_calendar;
  TestWorld m_world;
  LocalBackend& m_backend = m_world->backend;
  LocalPlayer& m_player = m_backend.players.Create();
  std::vector<std::string> m_news;
  Evening m_sum;
  VisualRank m_rank = VisualRank::BRONZE_1;
  std::set<std::string> m_races, m_learned;
  std::map<std::string, std::string> m_wishes;  // by currency: what is saved for
  std::map<std::string, int> m_spent = {{gold, 0}, {gems, 0}, {stones, 0}};
  int m_day = 0, m_lastNews = 0, m_bought = -1, m_clothes = 0;
  bool m_hasGrown = false;  // in this session
  bool m_saves = false;     // for the growth of somebody who has the candy
};

void Tell(const Habit& habit, int days) {
  Life life(habit, 1);
  for (int day = 1; day <= days; day++) {
    life.LiveADay();
    fmt::print("day {}: {} gold, {} gems, {} stones; {}\n", day, life.Has(gold), life.Has(gems), life.Has(stones), life.Goal());
    for (const std::string& news : life.News()) fmt::print("    {}\n", news.empty() ? "nothing new" : news);
  }
}

int s_missed = 0;
void Aim(bool holds, const std::string& what) {
  fmt::print("{} {}\n", holds ? "yes" : "NO ", what);
  s_missed += !holds;
}

/// The means of many players' evenings, by day.
using Weeks = std::vector<Evening>;

Weeks Live(const Habit& habit, int days, int players) {
  static constexpr double Evening::*members[] = {&Evening::arena, &Evening::level,  &Evening::evolved, &Evening::monsters,
                                                 &Evening::races, &Evening::skills, &Evening::clothes, &Evening::colours,
                                                 &Evening::gold,  &Evening::gems,   &Evening::stones,  &Evening::idle,
                                                 &Evening::wait,  &Evening::grown};
  Weeks weeks(static_cast<size_t>(days));
  std::map<std::string, double> earned;
  int arenas = 0, evolutions = 0;
  for (int i = 0; i < players; i++) {
    Life life(habit, uint64_t(i) + 1);
    for (size_t day = 0; day < weeks.size(); day++) {
      Evening evening = life.LiveADay();
      for (auto member : members) weeks[day].*member += evening.*member / players;
      if (day > 0) continue;
      arenas += life.News()[0].find("ARENA") != std::string::npos;
      evolutions += evening.evolved > 0;
    }
    for (auto& [what, amount] : life.EarnedADay()) earned[what] += amount / players;
  }
  fmt::print("\n{}: earns {:.0f} gold, {:.0f} candy, {:.1f} gems, {:.1f} stones a day\n", habit.name, earned[gold],
             earned["candy"], earned[gems], earned[stones]);
  fmt::print("day  arena level evolved monsters races skills clothes colours   gold gems stones  idle\n");
  for (int day : {1, 2, 3, 7, 14, 28, 60}) {
    if (day > days) break;
    const Evening& e = weeks[size_t(day) - 1];
    fmt::print("{:3} {:6.1f} {:5.1f} {:7.1f} {:8.0f} {:5.0f} {:6.0f} {:7.0f} {:7.0f} {:6.0f} {:4.0f} {:6.1f} {:5.1f}\n", day,
               e.arena, e.level, e.evolved, e.monsters, e.races, e.skills, e.clothes, e.colours, e.gold, e.gems, e.stones,
               e.idle);
  }
  Aim(arenas * 10 >= players * 9, fmt::format("{} of {} see the second arena in their first session", arenas, players));
  Aim(evolutions * 10 >= players * 9, fmt::format("{} of {} have an evolution on the first day", evolutions, players));
  Aim(weeks.back().gold <= 2 * earned[gold] && weeks.back().gems <= 14 * earned[gems], "what is earned gets spent");
  return weeks;
}
}  // namespace

int main(int argc, char** argv) {
  SetMinLogLevel(LogLevel::Warning);
  TestGameData data;
  auto number = [&](int place, int otherwise) {
    return argc > place ? ParseNumber<int>(argv[place]).value_or(otherwise) : otherwise;
  };
  if (argc > 1 && !ParseNumber<int>(argv[1])) {
    auto habit = std::ranges::find(habits, std::string_view(argv[1]), &Habit::name);
    if (habit == habits.end()) return fmt::print("there is no habit {}\n", argv[1]), 2;
    return Tell(*habit, number(2, 14)), 0;
  }
  int days = std::max(7, number(1, 60));
  std::map<std::string_view, Weeks> lives;
  for (const Habit& habit : habits) {
    const Weeks& weeks = lives[habit.name] = Live(habit, days, std::max(1, number(2, 10)));
    double sessions = double(habit.hours.size()) * days, idle = 100 * weeks.back().idle / sessions;
    Aim(weeks[2].monsters >= 8, fmt::format("{:.0f} monsters to choose from after three days", weeks[2].monsters));
    Aim(idle <= 5 || (idle <= 15 && habit.hours.size() > 2), fmt::format("{:.0f} % of the sessions bring nothing new", idle));
    const Evening &last = weeks.back(), &before = weeks[size_t(days) * 2 / 3 - 1];
    double grown = 100 * (last.grown - before.grown) / (double(habit.hours.size()) * (days - days * 2 / 3));
    Aim(grown >= 50, fmt::format("in the last third {:.0f} % of the sessions bring more to fight with", grown));
    Aim(last.races >= before.races + 1 || last.races > 45,  // nearly all
        fmt::format("and {:.1f} new races, {:.0f} in all", last.races - before.races, last.races));
    Aim(weeks.back().wait <= 1, fmt::format("nobody waits longer than {:.1f} days for something new", weeks.back().wait));
  }
  double lead = 0;
  for (size_t day = 0; day < size_t(days); day++) lead = std::max(lead, lives["buyer"][day].level - lives["usual"][day].level);
  Aim(lead <= 1.5, fmt::format("who buys is up to {:.1f} levels ahead", lead));
  return s_missed ? 1 : 0;
}
