// Each skill in a battle of its own, seen by two clients, one of whom was away for a while.
#include <fmt/format.h>

#include "engine/net/NetRole.h"
#include "engine/testing/Testing.h"
#include "localworld/battles/BattleFixture.h"

namespace {
constexpr int Claws = 101;

using Facts = std::map<std::string, std::string>;

/// What a screen may show of a monster, and what a client predicts by. Its own player knows more.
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
      : BattleFixture(Side("Ann", {Fighter(skill), Fighter(skill)}), Side("Ben", {Fighter(skill), Fighter(skill)})) {
    Enter(bens, 1);
  }
  static std::shared_ptr<MonsterDataInBattle> Fighter(const SkillDef& skill) {
    std::shared_ptr<MonsterDataInBattle> data = Monster("Emberkit", {Claws, skill.id}, 5);
    data->curMP = data->maxMP = 60;
    data->maxHP = data->curHP = 500;
    data->statistics.styleActivated = true;
    data->styleID = 0;
    return data;
  }
  /// As soon as both rest, if it can be used then.
  void Use(size_t side, int slot) {
    auto rest = [&] { return mine().CurrentStateTag() == StateTags::IDLE && theirs().CurrentStateTag() == StateTags::IDLE; };
    if (!PassUntil(rest)) return;  // the battle is over
    if (room->player(side).UseSkill(slot, int(1 - side), 0)) Pass(2 * tick);
  }
  std::string Differences() {
    for (int i = 0; i < 3; i++) world.Frame(0.001);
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
    int uses;       // before it
    float seconds;  // since the last use
    bool changes;   // the monster leaves meanwhile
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
      Role().clientActive = true;  // Ben's is, in this process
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
