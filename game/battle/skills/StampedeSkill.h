#pragma once
#include "game/battle/skills/BuffedRun.h"

enum class StampedeStates : uint8_t { IDLE, RAMING, SHOOTING, WAITING_SHOT, RETURNING };

/// The place where the enemy was hit.
struct StampedeSkillMessage {
  Vec3 Position{0};
  DESCRIBE(StampedeSkillMessage, Nothing, FIELDS(Position))
};

/// Runs through the whole arena, waits behind its own line while the herd runs in waves, and walks home. The server and clients
/// move it alike. Only the server decides what is hit.
class StampedeSkill : public BuffedRun {
 public:
  StampedeStates CurStampedeState() const { return m_state; }
  /// Whether it can't be hit, because the herd is running.
  bool IsHidden() const { return m_state == StampedeStates::SHOOTING || m_state == StampedeStates::WAITING_SHOT; }
  Signal<Vec3> OnHitTarget;

  void Initialize(MonsterController& monster, int skillIndex, std::shared_ptr<const SkillDef> skillDef, bool isAux) override;
  void OnDestroy() override;
  void Serialize(ByteWriter& writer) const override { writer.Write(uint8_t(m_state), m_stateTime); }
  void Deserialize(ByteReader& reader) override;
  void ReceiveMessage(ByteReader& reader) override { OnHitTarget(reader.Read<StampedeSkillMessage>().Position); }

  bool OverridesMonsterMovement() const override;
  bool MovementIsTrackeable() const override;
  float MoveTimeLimit() const override;
  void MoveOnEnter() override;
  void MoveOnUpdate(float seconds) override;
  void MoveOnExit() override;

 private:
  void GoToState(StampedeStates state) { m_next = state; }
  void EnterState();
  void Ram();
  void WaitForWave();
  void WalkHome();
  /// Server: the monster itself or a wave hits the enemy.
  void Hit(bool tellsExecuted);
  Vec3 WaitingPlace() const;
  void SetCollisions(bool enabled);

  int m_numWaves = 0;
  float m_rammingTime = 0, m_waitingShotTime = 0, m_returningTime = 0;  // seconds that each part takes
  StampedeStates m_state = StampedeStates::IDLE, m_next = StampedeStates::IDLE;
  float m_stateTime = 0;
  int m_shotsDone = 0;
  bool m_hasHit = false;  // whether it has hit the enemy since this state began
  bool m_disablesCollisions = false;
};
