#pragma once
#include "game/battle/skills/copies/CopyingSkill.h"
#include "game/records/OptionalText.h"

/// The skill that a client must put into the slot.
struct BorrowSkillMessage {
  int borrowedSkillId = -1;  // an unknown id means that there is none
  OptionalText ownerMonsterRaceId;
  MonsterSkinData ownerMonsterSkinData;
  DESCRIBE(BorrowSkillMessage, Nothing, FIELDS(borrowedSkillId, ownerMonsterRaceId, ownerMonsterSkinData))
};

/// Lends its monster the turbo skill of the next living monster of the team. Only the server knows all teams, so it tells the
/// clients.
class SkillBorrow : public CopyingSkill {
 public:
  void Initialize(MonsterController& monster, int skillIndex, std::shared_ptr<const SkillDef> skillDef, bool isAux) override;
  void OnDestroy() override;
  void OnMonsterStateChanged(StateTags state) override;
  void Serialize(ByteWriter& writer) const override { writer.Write(m_next ? *m_next : m_present); }
  void Deserialize(ByteReader& reader) override;
  void ReceiveMessage(ByteReader& reader) override;

 private:
  struct Loan {
    int skillId = -1;
    MonsterSkinData skin;
    int attributeLevel = 0;
    int mpCost = 0;
    MonsterMovementParams steps;
    DESCRIBE(Loan, Nothing, FIELDS(skillId, skin, attributeLevel, mpCost, steps))
  };
  void FindLender();
  void Return();
  /// Does nothing if the monster has already used its turbo.
  void LendNext();
  void Lend(const Loan& loan);

  std::optional<Loan> m_next;  // waits until its monster is idle
  Loan m_present;              // what its slot holds now
};
