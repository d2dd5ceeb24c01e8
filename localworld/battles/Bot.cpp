#include "localworld/battles/Bot.h"

#include "game/battle/Battle.h"
#include "game/battle/ai/AIConditionFactory.h"
#include "game/battle/monster/MonsterController.h"

namespace {
constexpr float quickest = 0.6f, slowest = 1.2f;  // seconds from being able to act to the press
constexpr float noticesAfter = 0.4f;              // seconds of an attack

/// Whether the skill's buff is there already. Turbos are used on while they make it grow.
bool IsInForce(const SkillDef& skill, const MonsterController& own, const MonsterController& enemy) {
  for (const MonsterController* monster : {&own, &enemy})
    if (const BuffControllerBase* buff = monster->FindBuff(skill.buffName))
      return !skill.isTurbo || buff->BuffLevel >= buff->Def()->maxBufflevel;
  return false;
}

/// Whether there is anything to do for a skill that takes harm away.
bool HasWork(const SkillDef& skill, const MonsterController& own) {
  bool takesHarmAway = skill.controllerScript == "RemoveDebuff" || skill.controllerScript == "RemoveBuff";
  return !takesHarmAway || std::ranges::any_of(own.BuffDebuffs(), [](auto& buff) { return buff->Def()->isDebuff; });
}
}  // namespace

void Bot::Tick(float seconds) {
  MonsterController* own = m_player->Monster();
  MonsterController* enemy = own->CurrentBattle()->GetFirstEnemy(*own);
  if (!enemy || !own->CurrentBattle()->IsFighting()) return;
  bool isAttacked = enemy->CurrentStateTag() == StateTags::CAST;
  if (!isAttacked) m_willDefend = m_random.Float() < 0.5f;
  m_secondsSeen = isAttacked ? m_secondsSeen + seconds : 0;
  TapAgain(*own);
  if (own->CurrentStateTag() != StateTags::IDLE) {
    m_secondsToThink = m_random.Float(quickest, slowest);
    return;
  }
  if (isAttacked && m_willDefend && m_secondsSeen >= noticesAfter && Defend(*own, *enemy)) return;
  m_secondsToThink -= seconds;
  if (m_secondsToThink <= 0) Act(*own, *enemy);
}

void Bot::Act(MonsterController& own, MonsterController& enemy) {
  m_secondsToThink = m_random.Float(quickest, slowest);
  if (own.HPShare() < 0.25f && m_random.Float() < 0.33f && Change(own)) return;
  bool attacks = m_random.Float() < 0.7f;
  int skill = attacks ? Choose(own, enemy, {"attack"}) : Choose(own, enemy, {"support", "hinder"});
  if (skill < 0) skill = Choose(own, enemy, {"attack", "support", "hinder"});
  if (skill >= 0) m_player->UseSkill(skill, enemy.PlayerNumber(), 0);
}

void Bot::TapAgain(MonsterController& own) {
  SkillControllerBase* skill = own.CurrentSkill();
  if (own.CurrentStateTag() != StateTags::CAST || !skill || skill->SkillDefinition()->castType != CastType::DoubleTap) {
    m_tapAt = m_random.Float(0.3f, 0.75f);
  } else if (own.CastTimer() <= own.totalCastTime * (1 - m_tapAt)) {
    m_player->UseSkill(own.CurrentSkillIndex(), 0, own.CastTimer());
  }
}

bool Bot::Defend(MonsterController& own, MonsterController& enemy) {
  int skill = Choose(own, enemy, {"defend"});
  m_willDefend = false;
  return skill >= 0 && m_player->UseSkill(skill, enemy.PlayerNumber(), 0);
}

bool Bot::Change(const MonsterController&) {
  int next = m_player->GetFirstMonsterAliveInBench();
  return next > 0 && m_player->BeginChange(next);
}

int Bot::Choose(MonsterController& own, MonsterController& enemy, std::initializer_list<std::string_view> tags) {
  std::vector<int> fitting;
  for (int slot = 0; slot < 4; slot++) {
    const SkillControllerBase* skill = own.GetSkill(slot);
    if (!own.CanUseSkill(slot) || IsInForce(*skill->SkillDefinition(), own, enemy)) continue;
    if (!IsWise(*skill->SkillDefinition(), own, enemy)) continue;
    if (std::ranges::any_of(tags, [&](std::string_view tag) { return skill->SkillDefinition()->HasAITag(tag); }))
      fitting.push_back(slot);
  }
  return fitting.empty() ? -1 : fitting[size_t(m_random.Whole(0, int(fitting.size()) - 1))];
}

bool Bot::IsWise(const SkillDef& skill, MonsterController& own, MonsterController& enemy) {
  auto [known, isNew] = m_conditions.try_emplace(skill.id);
  if (isNew)
    for (bool negate : {false, true})
      for (auto& [name, value] : skill.ai[negate ? "unless" : "when"].members())
        if (Owned<AIConditionBase> condition = CreateAICondition(name)) {
          condition->Initialize(own, enemy, value, negate);
          known->second.push_back(std::move(condition));
        }
  return HasWork(skill, own) &&
         std::ranges::all_of(known->second, [](auto& condition) { return condition->Check() != condition->Negate(); });
}
