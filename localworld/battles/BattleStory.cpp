#include "localworld/battles/BattleStory.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "game/battle/monster/MonsterController.h"

namespace {
/// Includes the player's name, as both teams may have such a monster.
std::string Name(const MonsterController& monster) {
  const Player& owner = *monster.OwnerPlayer();
  return fmt::format("{}'s {}", owner.PlayerName.empty() ? owner.PlayerId() : owner.PlayerName, monster.GetMonsterDef().name);
}

std::string Source(const Battle& battle, const DamageEventData& event) {
  const SkillDef* skill = event.HasFlag(DamageFlags::FromSkill) ? battle.tables().SkillDefs[event.skillOrBuffId] : nullptr;
  const BuffDef* buff = event.HasFlag(DamageFlags::FromBuff) ? battle.tables().BuffDefs[event.skillOrBuffId] : nullptr;
  return skill ? skill->name : buff ? buff->name : "nothing";
}

void WriteToLog(const Battle& battle, const std::string& line) {
  std::vector<LogProperty> properties{{"BattleState", std::string(NameOf(*battle.CurrentState()))},
                                      {"BattleTime", fmt::format("{:.2f}", battle.TimeFought())},
                                      {"BattleId", std::to_string(battle.netId())}};
  LogWrite({LogLevel::Info, "Battle", line, &properties});
}
}  // namespace

BattleStory::BattleStory(BattleRoom& room, Teller teller) : m_battle(&room.battle()), m_teller(std::move(teller)) {
  if (!m_teller) m_teller = [this](const std::string& line) { WriteToLog(*m_battle, line); };
  for (size_t side : {0, 1}) Follow(*room.player(side).Monster());
  room.decided.Connect(this, [this](BattleRoom& decided) { Tell(std::string(NameOf(*decided.battle().CurrentBattleResult()))); });
}

void BattleStory::Follow(MonsterController& monster) {
  monster.OnStateChangedEvent.Connect(this, [this](StateTags state, MonsterController& who) {
    if (state == StateTags::SPAWN) Tell(fmt::format("{} comes, {} of {} hit points", Name(who), who.CurHP(), who.MaxHP()));
    if (state == StateTags::CAST && who.CurrentSkill())
      Tell(fmt::format("{} casts {}", Name(who), who.CurrentSkill()->SkillDefinition()->name));
  });
  monster.SkillExecutedEvent.Connect(this, [this, &monster](int id, bool success, const std::vector<MonsterController*>&) {
    const auto& skills = m_battle->tables().SkillDefs;
    const SkillDef *used = skills[id], *own = skills[monster.Data().GetSkillIDForSlot(monster.CurrentSkillIndex())];
    std::string name = own && own != used ? own->name + ": " + used->name : used->name;  // a skill that was copied or borrowed
    Tell(fmt::format("{} uses {}{}", Name(monster), name, success ? "" : ", without effect"));
  });
  monster.EventDamageReceived.Connect(this, [this, &monster](const DamageEventData& event) { TellDamage(monster, event); });
  monster.BuffAddedEvent.Connect(this, [this](BuffControllerBase& buff) { TellBuff(buff, "bears"); });
  monster.BuffRestartedEvent.Connect(this, [this](BuffControllerBase& buff) { TellBuff(buff, "bears anew"); });
  monster.BuffLevelCustomUpdatedEvent.Connect(this, [this](BuffControllerBase& buff) { TellBuff(buff, "bears less"); });
  monster.BuffEndedEvent.Connect(this, [this](BuffControllerBase& buff) { TellBuff(buff, "has lost"); });
  monster.MonsterDiedEvent.Connect(this, [this](MonsterController& who) { Tell(Name(who) + " is knocked out"); });
}

void BattleStory::Tell(const std::string& what) { m_teller(fmt::format("{:6.2f} {}", m_battle->TimeFought(), what)); }

void BattleStory::TellBuff(const BuffControllerBase& buff, std::string_view change) {
  std::string level = buff.BuffLevel > 1 ? fmt::format(", level {}", buff.BuffLevel) : "";
  Tell(fmt::format("{} {} {}{}", Name(buff.monster()), change, buff.Def()->name, level));
}

void BattleStory::TellDamage(const MonsterController& monster, const DamageEventData& event) {
  std::string what = fmt::format("loses {}", event.amount);
  if (event.HasFlag(DamageFlags::Critical)) what += ", a critical hit,";
  if (event.HasFlag(DamageFlags::Heal)) what = fmt::format("heals {}", event.amount);
  if (event.HasFlag(DamageFlags::Energy)) what = fmt::format("gets {} energy", event.amount);
  if (event.HasFlag(DamageFlags::Dodged)) what = "is missed";
  if (event.HasFlag(DamageFlags::Interrupted)) what = "is interrupted";
  Tell(fmt::format("{} {} by {}", Name(monster), what, Source(*m_battle, event)));
}
