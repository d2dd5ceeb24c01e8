#include "game/battle/skills/copies/SkillBorrow.h"

#include "engine/base/Log.h"
#include "game/battle/Battle.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"

void SkillBorrow::Initialize(MonsterController& monster, int skillIndex, std::shared_ptr<const SkillDef> skillDef, bool isAux) {
  CopyingSkill::Initialize(monster, skillIndex, std::move(skillDef), isAux);
  if (!Decides()) return;
  monster.OwnerPlayer()->OnTeamChangedEvent.Connect(this, [this](int from, int to) {
    if (from == 1 || to == 1) FindLender();
  });
}

void SkillBorrow::OnDestroy() {
  if (Player* player = mMonster->OwnerPlayer()) player->OnTeamChangedEvent.Disconnect(this);
  CopyingSkill::OnDestroy();
}

void SkillBorrow::OnMonsterStateChanged(StateTags state) {
  bool enters = state == StateTags::SPAWN;
  if (enters && Decides()) FindLender();
  if (enters && !Decides() && mMonster->PreviousStateTag() != StateTags::INIT) Return();  // a late client already knows it
  if (state == StateTags::IDLE) {
    if (m_look) m_look->Hide();
    LendNext();
  }
  if (state == StateTags::CAST && IsSlotCast() && m_look) m_look->Show();
}

void SkillBorrow::FindLender() {
  Player& player = *mMonster->OwnerPlayer();
  std::shared_ptr<MonsterDataInBattle> lender = player.MonsterTeam().GetMonster(player.GetFirstMonsterAliveInBench());
  const SkillDef* turbo = lender ? battle().tables().SkillDefs[lender->skillID4] : nullptr;
  if (!turbo) {
    Return();
    return SendMessage(BorrowSkillMessage());
  }
  const MonsterDef* race = battle().tables().MonsterDefs[lender->monsterRaceID];
  auto level = lender->attributeLevels.find(turbo->attribute);
  m_next =
      Loan{turbo->id, lender->MonsterSkinDataActive, level == lender->attributeLevels.end() ? 0 : level->second.GetTotalValue(),
           turbo->mpCost, race ? race->GetMonsterMovementParams() : MonsterMovementParams()};
  SendMessage(BorrowSkillMessage{turbo->id, lender->monsterRaceID, lender->MonsterSkinDataActive});
  StateTags state = mMonster->CurrentStateTag();
  if (state == StateTags::IDLE || state == StateTags::SPAWN) LendNext();
}

void SkillBorrow::Return() {
  m_next.reset();
  m_present = {};
  PutPlaceholder();
}

void SkillBorrow::ReceiveMessage(ByteReader& reader) {
  auto message = reader.Read<BorrowSkillMessage>();
  const SkillDef* turbo = battle().tables().SkillDefs[message.borrowedSkillId];
  if (!turbo) return Return();
  const MonsterDef* race = battle().tables().MonsterDefs[message.ownerMonsterRaceId];
  if (!race) return LogWarning("Skill {} was borrowed from the unknown race {}", turbo->name, message.ownerMonsterRaceId);
  m_next =
      Loan{turbo->id, message.ownerMonsterSkinData, m_present.attributeLevel, turbo->mpCost, race->GetMonsterMovementParams()};
  if (mMonster->CurrentStateTag() == StateTags::IDLE) LendNext();
}

void SkillBorrow::Deserialize(ByteReader& reader) { Lend(reader.Read<Loan>()); }

void SkillBorrow::LendNext() {
  const std::shared_ptr<const SkillDef>& present = mMonster->GetSkill(m_skillIndex)->SkillDefinition();
  bool isTurboOver = mMonster->Data().statistics.turboUsed && !(present && present->infiniteTurbo);
  if (m_next && !isTurboOver) Lend(*std::exchange(m_next, {}));
}

void SkillBorrow::Lend(const Loan& loan) {
  const SkillDef* skill = battle().tables().SkillDefs[loan.skillId];
  if (!skill || !PutCopy({loan.skillId, loan.attributeLevel, {}, {}, loan.steps, skill->isTurbo})) return;
  m_present = loan;
  if (m_look) m_look->Prepare(loan.skin);
}
