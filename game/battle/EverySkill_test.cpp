// Uses each skill in battles with two clients, and checks that both show the same. One client was away for a while, or both use
// the skills that they see.
#include <fmt/format.h>

#include "engine/base/Text.h"
#include "engine/net/NetRole.h"
#include "engine/testing/Testing.h"
#include "localworld/battles/BattleFixture.h"

namespace {
constexpr int Claws = 101;

using Facts = std::map<std::string, std::string>;

/// What a client's copy of a monster must know. For its own player's monster this is more.
Facts FactsOf(const MonsterController& monster, bool isOwn) {
  Facts facts{{"monster", BattleFixture::Tell(monster)},
              {"energy", fmt::format("{:.0f}", monster.CurMP() / 2)},
              {"style", fmt::format("{:.1f}", monster.StyleProgress())},
              {"last cast", monster.LastSkillCasted() ? fmt::format("{}", monster.LastSkillCasted()->skillID) : "none"}};
  for (auto& buff : monster.Buffs().All())
    facts["lifetime of " + buff->Def()->name] = fmt::format("{:.1f}", buff->TotalLifetime());
  for (auto& [attribute, level] : monster.Attributes())
    facts["level of " + std::string(NameOf(attribute))] = std::to_string(level.GetTotalValue());
  for (auto& skill : monster.Skills())
    if (skill->SkillIndex() == skill->ControllerID())
      facts[fmt::format("slot {}", skill->SkillIndex())] =
          fmt::format("{} for {} in {:.2f} s {}", skill->SkillID(), skill->ModifiableMpCost(), skill->ModifiableCastTime(),
                      isOwn ? NameOf(skill->CanBeUsed()) : "");
  return facts;
}

struct Match : BattleFixture {
  explicit Match(const SkillDef& skill)
      : Match(Side("Ann", {Fighter(skill), Fighter(skill)}), Side("Ben", {Fighter(skill), Fighter(skill)}), 1) {}
  Match(
      Combatant ann, Combatant ben, uint64_t seed, MakeTransport line = [] { return MakeMemoryTransport(); })
      : BattleFixture(std::move(ann), std::move(ben), seed, line) {
    Enter(bens, 1);
  }
  static std::shared_ptr<MonsterDataInBattle> Fighter(const SkillDef& skill) {
    std::shared_ptr<MonsterDataInBattle> data = Monster("Emberkit", {Claws, skill.id}, 5);
    data->curMP = data->maxMP = 61;
    data->maxHP = data->curHP = 500;
    data->statistics.styleActivated = true;
    data->styleID = 0;
    return data;
  }
  /// Waits until both monsters are idle, and uses the skill in this slot if that is possible then.
  void Use(size_t side, int slot) {
    auto rest = [&] { return mine().CurrentStateTag() == StateTags::IDLE && theirs().CurrentStateTag() == StateTags::IDLE; };
    if (!PassUntil(rest)) return;  // the battle is over
    if (room->player(side).UseSkill(slot, int(1 - side), 0)) Pass(2 * tick);
  }
  /// Cuts this side's client off for so many seconds.
  void Leave(size_t side, float seconds) {
    ClientOf(side).Stop();
    Role().clientActive = true;  // the other client still runs in this process
    Pass(seconds);
    Enter(ClientOf(side), side);
  }
  NetClient& ClientOf(size_t side) { return side == 0 ? client : bens; }
  /// This side's player, as the own client knows it.
  Player& Own(size_t side) { return dynamic_cast<Player&>(*ClientOf(side).Find(room->player(side).netId())); }
  std::string Differences(double secondsOnTheWay = 0) {
    for (int i = 0; i < 3; i++) world.Frame(0.001 + secondsOnTheWay / 2);
    std::string text;
    for (size_t side : {0, 1})
      for (NetClient* one : {&client, &bens}) {
        auto& copy = dynamic_cast<MonsterController&>(*one->Find(monster(side).netId()));
        bool isOwn = (one == &client) == (side == 0);
        Facts seen = FactsOf(copy, isOwn), is = FactsOf(monster(side), isOwn);
        seen.insert(is.begin(), is.end());
        for (auto& [name, value] : seen)
          if (is[name] != value)
            text += fmt::format("{}'s side {}: {} is {}, seen {}\n", one == &client ? "Ann" : "Ben", side, name, is[name], value);
      }
    return text;
  }
  static constexpr float tick = BattleRoom::tick;
  NetClient bens{world};
};
}  // namespace

TEST(EverySkill, LooksTheSameToWhoComesBack) {
  TestGameData data;
  struct Absence {
    int uses;       // how often the skill was used before the client went away
    float seconds;  // between the last use and the client's end
    bool changes;   // whether the monster is changed while the client is away
  };
  for (const SkillDef& skill : Tables().SkillDefs)
    for (Absence absence : {Absence{1, 0.4f, false}, Absence{1, 1.6f, false}, Absence{2, 3, false}, Absence{2, 2, true}}) {
      SCOPED_TRACE(fmt::format("{} {} after {} uses and {} s", skill.id, skill.name, absence.uses, absence.seconds));
      Match match(skill);
      match.Use(1, 0);
      match.Use(0, 0);
      for (int i = 0; i < absence.uses; i++) match.Use(0, 1);
      match.Pass(absence.seconds);
      match.client.Stop();
      Role().clientActive = true;  // Ben's client still runs in this process
      if (absence.changes) match.room->player(0).BeginChange(1);
      match.Pass(0.1f);
      match.Enter();
      EXPECT_EQ(match.Differences(), "") << "at once";
      match.Use(0, 1);
      match.Use(1, 0);
      match.Pass(3);
      EXPECT_EQ(match.Differences(), "") << "later";
    }
}

namespace {
constexpr double onTheWay = 0.02;  // seconds that a message takes

void PressAnything(Player& player, Random& random) {
  int what = player.Monster() ? random.Whole(0, 60) : 60;
  if (what < 8) player.DoSkill(what / 2);
  if ((what == 8 || what == 9) && player.CanChangeMonster(what - 7) == ChangeAvailability::AVAILABLE)
    player.ChangeMonster(what - 7);
  if (what == 10) player.SwapMonster(1, 2);
}
}  // namespace

/// Clients predict what their own player does, and sometimes the server refuses it. Whenever both monsters are idle, both sides
/// must know the same again.
TEST(EverySkill, LooksTheSameToWhoPresses) {
  TestGameData data;
  const char* wanted = std::getenv("BATTLES");  // how many battles, if more are wanted than usual
  for (uint64_t seed = 1; seed <= uint64_t(wanted ? std::atoi(wanted) : 30); seed++) {
    SCOPED_TRACE(seed);
    Random random(seed);
    Combatant ann = BattleFixture::RandomSide(random, "Ann"), ben = BattleFixture::RandomSide(random, "Ben");
    for (Combatant* side : {&ann, &ben})
      for (auto& monster : side->team.monsters)
        if (monster) monster->maxHP = monster->curHP = 500;
    Match match(std::move(ann), std::move(ben), seed, [] { return MakeMemoryTransport(onTheWay); });
    auto rests = [&](size_t side) { return match.monster(side).CurrentStateTag() == StateTags::IDLE; };
    while (!match.room->battle().CurrentBattleResult()) {
      if (random.Whole(0, 3) == 0) match.Leave(size_t(random.Whole(0, 1)), random.Float(0.05f, 3));
      for (int ticks = random.Whole(20, 200); ticks > 0; ticks--) {
        for (size_t side : {0, 1}) {
          if (random.Whole(0, 10) == 0) match.monster(side).RemoveMP(4);  // so the client may try a skill that the server refuses
          PressAnything(match.Own(side), random);
        }
        match.Pass(Match::tick);
      }
      match.Pass(3);
      if (!rests(0) || !rests(1) || !match.room->battle().Projectiles().empty()) continue;
      std::string before = match.Differences(onTheWay);
      match.Pass(0.3f);
      std::string after = match.Differences(onTheWay);
      for (std::string_view each : Split(after, '\n'))  // a difference that comes from rounding is gone a moment later
        EXPECT_TRUE(each.empty() || before.find(each) == before.npos) << each << " at " << match.room->battle().TimeFought();
    }
  }
}
