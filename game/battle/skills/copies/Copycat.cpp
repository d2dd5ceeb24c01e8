#include "game/battle/skills/copies/Copycat.h"

#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"

void Copycat::OnDestroy() {
  if (m_enemy) m_enemy->OnStateChangedEvent.Disconnect(this);
  CopyingSkill::OnDestroy();
}

void Copycat::WatchEnemy() {
  if (m_enemy) return;
  m_enemy = battle().GetFirstEnemy(*mMonster);
  if (m_enemy) m_enemy->OnStateChangedEvent.Connect(this, &Copycat::OnEnemyStateChanged);
}

void Copycat::OnEnemyStateChanged(StateTags state, MonsterController& enemy) {
  SkillControllerBase* skill = enemy.CurrentSkill();
  if (state != StateTags::CAST || !skill || !skill->SkillDefinition()) return;
  const SkillDef* shown = battle().tables().SkillDefs[skill->SkillID()];
  if (!shown || skill->SkillDefinition()->name == "EnergyBlastBeam") return;
  m_next = Seen{shown->id,
                enemy.Data().MonsterSkinDataActive,
                enemy.AttributeLevel(shown->attribute),
                skill->ModifiableMpCost(),
                skill->ModifiableCastTime(),
                enemy.GetMonsterMovementParams()};
  if (mMonster->CurrentStateTag() != StateTags::IDLE) return;
  if (!IsCharging()) return Offer();
  DisableSlot();
  mMonster->OnIconFakedToSkillEvent(m_skillIndex, shown->id);
}

void Copycat::OnMonsterStateChanged(StateTags state) {
  WatchEnemy();
  wasCastingThisSkill |= IsAtWork(state) && IsSlotCast();
  if (state == StateTags::CAST && IsSlotCast() && m_look) m_look->Show();
  if (state != StateTags::IDLE) return;
  if (m_look) m_look->Hide();
  if (IsCharging()) return DisableSlot();
  if (m_next) return Offer();
  if (!Decides() || !IsUsedUp()) return;
  PutPlaceholder();
  m_present = {};
  SendMessage(m_present);
}

/// Only the server decides this, as a client may see the casts of both monsters in another order.
void Copycat::Offer() {
  Seen next = *std::exchange(m_next, {});
  if (!Decides()) return;
  Become(next);
  SendMessage(next);
}

void Copycat::ReceiveMessage(ByteReader& reader) {
  auto seen = reader.Read<Seen>();
  if (seen.skillId >= 0) return Become(seen);
  PutPlaceholder();
  m_present = {};
}

void Copycat::Become(const Seen& seen) {
  if (!PutCopy({seen.skillId, seen.attributeLevel, std::max(seen.mpCost - 1, 0), seen.castTime, seen.steps})) return;
  m_present = seen;
  wasCastingThisSkill = false;
  if (m_look) m_look->Prepare(seen.skin);
}

void Copycat::Serialize(ByteWriter& writer) const { writer.Write(m_next ? *m_next : m_present); }
void Copycat::Deserialize(ByteReader& reader) { Become(reader.Read<Seen>()); }
