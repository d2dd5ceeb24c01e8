#include "game/battle/monster/DamageEventData.h"

#include "game/battle/IBattleEffector.h"

DamageEventData::DamageEventData(const IBattleEffector& source, int amount, uint32_t flags)
    : damageFlags(flags), amount(amount), casterMonsterUID(source.HashedOwnerMonsterUID()) {
  const IScaledDef* effect = source.BattleEffectorData();
  if (!effect) return;
  skillOrBuffId = effect->ID();
  SetFlag(AsSkill(effect) ? DamageFlags::FromSkill : DamageFlags::FromBuff);
}

std::string DamageEventData::Text() const {
  std::string number = amount == 0 ? "" : std::to_string(amount);
  if (HasFlag(DamageFlags::Heal)) return "<color=green>" + std::to_string(amount) + "</color>";
  if (HasFlag(DamageFlags::Dodged)) return "Dodged!";
  if (HasFlag(DamageFlags::Interrupted) && !HasFlag(DamageFlags::Deadly) && amount <= 0)
    return "\n<color=red>Interrupted!</color>";
  return number;
}
