#include "localworld/battles/Bot.h"

#include "game/battle/Battle.h"
#include "game/battle/KnownSkills.h"
#include "game/battle/ai/AIConditionFactory.h"
#include "game/battle/monster/MonsterController.h"

namespace {
constexpr float strikeAfter = 0.3f, attackLasts = 0.75f;  // seconds since an attack began
constexpr float runningSpeed = 13;                        // units a second, with all hops

/// Whether the skill's effect is still there, so that using it again would be a waste. A turbo whose buff can still gain levels
/// isn't.
bool IsInForce(const SkillControllerBase& used, const MonsterController& own, const MonsterController& enemy) {
  if (used.LiesInWait()) return true;
  const SkillDef& skill = *used.SkillDefinition();
  for (const MonsterController* monster : {&own, &enemy})
    if (const BuffControllerBase* buff = monster->Buffs().Find(skill.buffName))
      return !skill.isTurbo || buff->BuffLevel >= buff->Def()->maxBufflevel;
  return false;
}

/// False for a skill that removes debuffs while there are none.
bool HasWork(const SkillDef& skill, const MonsterController& own) {
  bool takesHarmAway = skill.controllerScript == "RemoveDebuff" || skill.controllerScript == "RemoveBuff";
  return !takesHarmAway || std::ranges::any_of(own.Buffs().All(), [](auto& buff) { return buff->Def()->isDebuff; });
}

float DamageOf(const SkillDef& skill, const MonsterController& monster) {
  if (!skill.DoesDamage()) return 0;
  int blows = skill.controllerScript == "TridentSkill" ? 3 : skill.controllerScript == "LeafCutter" ? 4 : 1;
  return skill.GetScaledCustomDataFloat("damage", monster.Attributes()) * float(blows);
}

float WayBetween(const MonsterController& one, const MonsterController& other) {
  float room = (one.Body().Box().GetDepth() + other.Body().Box().GetDepth()) / 2;
  return std::max(0.0f, std::abs(one.Body().Position().z - other.Body().Position().z) - room);
}

bool Runs(const SkillDef& skill) {
  return skill.movementType == MovementType::Melee || skill.movementType == MovementType::Custom ||
         skill.movementType == MovementType::Charge;
}

/// Seconds from the end of the cast until it hits.
float SecondsOnTheWay(const SkillDef& skill, const MonsterController& from, const MonsterController& to) {
  const ProjectileMovementParams& shot = skill.projectileMovementParams;
  switch (skill.movementType) {
    case MovementType::Melee:
    case MovementType::Custom: return strikeAfter + WayBetween(from, to) / runningSpeed;
    case MovementType::Charge: return strikeAfter + skill.movementParams.flightTime;
    case MovementType::Projectile: return strikeAfter + WayBetween(from, to) / std::max(1.0f, shot.projectileSpeed);
    case MovementType::Disconnected_Projectile: return strikeAfter + shot.offsetY / std::max(1.0f, shot.projectileSpeed);
    default: return strikeAfter;
  }
}

struct Blow {
  float seconds;          // until it hits
  const SkillDef* skill;  // null if a buff has shot it
};

/// The next shot that will hit the monster.
std::optional<Blow> NextShot(const MonsterController& own) {
  std::optional<Blow> soonest;
  for (auto& shot : own.CurrentBattle()->Projectiles()) {
    if (shot->TargetMonster != &own || shot->Record().speed <= 0 || shot->GetMovementType() == MovementType::Custom) continue;
    float seconds = std::abs(shot->Position().z - own.Body().Position().z) / shot->Record().speed;
    if (!soonest || seconds < soonest->seconds) soonest = {seconds, AsSkill(shot->GetBattleEffectorData())};
  }
  return soonest;
}

/// The enemy's next hit, as far as one can see it. Empty if there is no danger.
std::optional<Blow> NextBlow(const MonsterController& own, const MonsterController& enemy) {
  if (std::optional<Blow> shot = NextShot(own)) return shot;
  const SkillControllerBase* skill = enemy.CurrentSkill();
  const SkillDef* def = skill ? skill->SkillDefinition().get() : nullptr;
  if (!def || !(def->HasAITag("attack") || def->HasAITag("hinder"))) return {};
  switch (enemy.CurrentStateTag()) {
    case StateTags::CAST: return Blow{enemy.CastTimer() + SecondsOnTheWay(*def, enemy, own), def};
    case StateTags::MOVE: return Blow{WayBetween(own, enemy) / runningSpeed + strikeAfter, def};
    case StateTags::ATTACK:
      if (enemy.TimeInCurrentState() < strikeAfter) return Blow{strikeAfter - enemy.TimeInCurrentState(), def};
      return {};
    default: return {};
  }
}

/// The slot of a skill that helps against this and can be used now. −1 if there is none.
int Defence(const MonsterController& own, const Blow& blow) {
  auto helps = [&](const SkillDef& skill) {
    return skill.HasAITag("defend") && (skill.id != KnownSkills::HighJump || !blow.skill || CanBeJumped(*blow.skill));
  };
  int slot = 3;
  while (slot >= 0 && !(own.CanUseSkill(slot) && helps(*own.GetSkill(slot)->SkillDefinition()))) slot--;
  return slot;
}

/// Whether an attack that hits after so many seconds can't be dodged, because the enemy will still be busy.
bool IsOpen(const MonsterController& enemy, float seconds) {
  const SkillControllerBase* skill = enemy.CurrentSkill();
  if (enemy.CurrentStateTag() != StateTags::CAST || !skill || !skill->SkillDefinition()) return false;
  return enemy.CastTimer() + attackLasts > seconds;
}
}  // namespace

// --- The grades of bots ---

BotGrade Bot::Grade(float grade) {
  static constexpr std::array<BotGrade, grades> all{{{1.6f, 3.2f, 0, 0.6f, 0.7f, 0},
                                                     {1.1f, 2, 0.15f, 0.5f, 0.4f, 0.5f},
                                                     {0.5f, 1.0f, 0.5f, 0.4f, 0.15f, 0.7f},
                                                     {0.35f, 0.7f, 0.7f, 0.3f, 0.08f, 0.8f},
                                                     {0.25f, 0.5f, 0.9f, 0.15f, 0.03f, 0.9f}}};
  grade = std::clamp(grade, 0.0f, float(grades - 1));
  auto lower = size_t(grade), higher = std::min(lower + 1, all.size() - 1);
  auto mix = [&](float BotGrade::*part) { return std::lerp(all[lower].*part, all[higher].*part, grade - float(lower)); };
  return {mix(&BotGrade::quickest),  mix(&BotGrade::slowest), mix(&BotGrade::sees),
          mix(&BotGrade::misjudges), mix(&BotGrade::errs),    mix(&BotGrade::escapes)};
}

float Bot::GradeForFame(int fame) {
  static constexpr std::array<int, grades> fames{100, 400, 1000, 1600, 2300};  // with this fame a bot has the whole grade
  size_t next = 0;
  while (next < fames.size() && fames[next] <= fame) next++;
  if (next == 0 || next == fames.size()) return next == 0 ? 0 : float(grades - 1);
  return float(next - 1) + float(fame - fames[next - 1]) / float(fames[next] - fames[next - 1]);
}

Bot::Bot(Player& player, Random& random, const BotGrade& grade) : Mind(player), m_random(random), m_grade(grade) {
  for (float& liking : m_likings) liking = m_random.Float(0.8f, 1.2f);
}

float Bot::TimeToThink() {
  float seconds = m_random.Float(m_grade.quickest, m_grade.slowest);
  return m_random.Float() < m_grade.errs / 2 ? 2 * seconds : seconds;
}

void Bot::Tick(float seconds) {
  MonsterController* own = m_player->Monster();
  MonsterController* enemy = own->CurrentBattle()->GetFirstEnemy(*own);
  if (!enemy || !own->CurrentBattle()->IsFighting()) return;
  TapAgain(*own);
  if (own->CurrentStateTag() != StateTags::IDLE) {
    m_secondsToThink = TimeToThink();
    return;
  }
  if (Answer(*own, *enemy)) return;
  m_secondsToThink -= seconds;
  if (m_secondsToThink <= 0) Act(*own, *enemy);
}

// --- When it is attacked ---

bool Bot::Answer(MonsterController& own, MonsterController& enemy) {
  std::optional<Blow> blow = NextBlow(own, enemy);
  m_spare = std::numeric_limits<float>::max();
  if (!blow) return m_isAttacked = false;
  int slot = Defence(own, *blow);
  if (!std::exchange(m_isAttacked, true)) {
    m_answerAt.reset();
    if (m_random.Float() >= m_grade.sees) return false;
    if (Escape(own, enemy, blow->seconds, slot >= 0)) return true;
    m_answerAt = m_random.Float(-m_grade.misjudges, m_grade.misjudges);
  }
  if (!m_answerAt || slot < 0) return false;
  float soonest = own.GetSkill(slot)->ModifiableCastTime() + strikeAfter + 0.1f;  // seconds until it protects
  if (blow->seconds < soonest) return false;
  if (blow->seconds > soonest + 0.5f + *m_answerAt) {
    m_spare = blow->seconds - soonest;
    return false;
  }
  m_answerAt.reset();
  return m_player->UseSkill(slot, enemy.PlayerNumber(), 0);
}

bool Bot::Escape(const MonsterController& own, const MonsterController& enemy, float secondsToBlow, bool canDodge) {
  constexpr int heavy = 3;      // energy that a heavy attack costs
  constexpr float away = 1.1f;  // seconds for which the next monster can't be hit yet
  float left = secondsToBlow - MonsterController::totalChangeTime();
  const SkillControllerBase* skill = enemy.CurrentSkill();
  if (!skill || left < 0.1f || left > away) return false;
  int next = Relief(own, enemy);
  if (next < 0 && !canDodge && skill->ModifiableMpCost() >= heavy) next = m_player->GetFirstMonsterAliveInBench();
  return next > 0 && m_random.Float() < m_grade.escapes && m_player->BeginChange(next);
}

int Bot::Relief(const MonsterController& own, const MonsterController& enemy) const {
  constexpr float weak = 0.35f, fresh = 0.7f;  // shares of health
  if (own.HPShare() >= weak || enemy.HPShare() <= weak) return -1;
  int next = -1;
  float best = fresh;
  for (int slot = 1; slot < MonsterTeamInBattle::NumOfMonsterSlots; slot++) {
    auto mate = m_player->MonsterTeam().GetMonster(slot);
    float health = mate ? float(mate->curHP) / float(std::max(1, mate->maxHP)) : 0;
    if (health > best) best = health, next = slot;
  }
  return next;
}

// --- When it attacks ---

void Bot::Act(MonsterController& own, MonsterController& enemy) {
  m_secondsToThink = TimeToThink();
  int chosen = -1;
  if (m_random.Float() < m_grade.errs) {
    chosen = AnySkill(own, enemy);
  } else {
    float best = 0;
    for (int slot = 0; slot < 4; slot++)
      if (float worth = Worth(slot, own, enemy) * m_likings[size_t(slot)]; worth > best) best = worth, chosen = slot;
  }
  if (chosen >= 0) m_player->UseSkill(chosen, enemy.PlayerNumber(), 0);  // this is refused while there isn't enough energy for it
}

float Bot::Worth(int slot, MonsterController& own, MonsterController& enemy) {
  const SkillControllerBase* skill = own.GetSkill(slot);
  const SkillDef* def = skill ? skill->SkillDefinition().get() : nullptr;
  if (!def || def->HasAITag("defend")) return 0;
  SkillAvailability availability = skill->CanBeUsed();
  bool isNear = availability == SkillAvailability::NOT_ENOUGH_MP && skill->ModifiableMpCost() <= own.MaxMP();
  if ((availability != SkillAvailability::AVAILABLE && !isNear) || IsInForce(*skill, own, enemy) || !IsWise(*def, own, enemy))
    return 0;
  auto cost = float(skill->ModifiableMpCost());
  float busy = skill->ModifiableCastTime() + attackLasts + (Runs(*def) ? WayBetween(own, enemy) / runningSpeed : 0);
  if (busy > m_spare) return 0;
  float damage = std::min(DamageOf(*def, own), 1.2f * float(enemy.CurHP()));
  float spare = def->isTurbo ? 0 : 2;  // energy that must be left after a skill that does no damage
  if (damage <= 0) return own.CurMP() >= cost + spare ? m_random.Float(3, 7) : 0;
  float seconds = skill->ModifiableCastTime() + SecondsOnTheWay(*def, own, enemy);
  float worth = damage / (cost + busy);  // one second is worth about one energy
  if (cost >= 3 && IsOpen(enemy, seconds)) worth *= 1.5f;
  return isNear ? 0.8f * worth : worth;
}

int Bot::AnySkill(const MonsterController& own, const MonsterController& enemy) {
  std::vector<int> fitting;
  for (int slot = 0; slot < 4; slot++)
    if (own.CanUseSkill(slot) && !IsInForce(*own.GetSkill(slot), own, enemy)) fitting.push_back(slot);
  return fitting.empty() ? -1 : fitting[size_t(m_random.Whole(0, int(fitting.size()) - 1))];
}

void Bot::TapAgain(MonsterController& own) {
  SkillControllerBase* skill = own.CurrentSkill();
  if (own.CurrentStateTag() != StateTags::CAST || !skill || skill->SkillDefinition()->castType != CastType::DoubleTap) {
    m_tapAt = 0.6f + m_random.Float(-m_grade.misjudges, m_grade.misjudges) / 2;
  } else if (own.CastTimer() <= own.totalCastTime * (1 - m_tapAt)) {
    m_player->UseSkill(own.CurrentSkillIndex(), 0, own.CastTimer());
  }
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
