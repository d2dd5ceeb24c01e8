#pragma once
#include "game/battle/entities/BattleEntity.h"

class BattleEntitySystem;
class MonsterController;
struct MonsterSkinDef;

/// Where a monster is. The server moves its hit box; a client predicts that, and shows its prediction.
class MonsterBody {
 public:
  explicit MonsterBody(MonsterController& monster) : m_monster(monster) {}

  /// Server: makes its entities, at home.
  void Create(BattleEntitySystem& entities, Vec3 home);
  /// Client: as the server tells.
  void Write(ByteWriter& writer) const;
  void Read(ByteReader& reader, BattleEntitySystem& entities);
  /// As large as that skin, and at home.
  void Fit(const MonsterSkinDef* skin);

  Vec3 Home() const { return m_home; }
  void SetHome(Vec3 place) { m_home = m_predicted = m_shown = place; }
  BattleEntity& Box() const { return *m_box; }  // where it can be hit
  BattleEntity& HomeEntity() const { return *m_homeEntity; }
  /// What this side moves: the server the monster itself, a client its prediction.
  Vec3 Position() const;
  void SetPosition(Vec3 position);
  /// Where it is shown on a client, and where it is on the server.
  Vec3 ShownPosition() const;
  void ShowPrediction() { m_shown = m_predicted; }
  void Jump(Vec3 position) { m_predicted = m_shown = position; }
  void MoveHome(float seconds);
  void ComeDown(float seconds);
  /// The two touch. Heights don't count: small and large monsters meet, too.
  bool HasReached(const BattleEntity& entity) const;
  void CorrectPrediction(float step);
  bool IsBehindHome() const;

  // Counted: the hit box works again when all have given back what they took.
  void PushDisableCollision();
  void PopDisableCollision();

 private:
  void OnSizeChanged();

  MonsterController& m_monster;
  Ref<BattleEntity> m_box, m_homeEntity;  // the battle's
  Vec3 m_home{0}, m_predicted{0}, m_shown{0};
  int m_collisionsOff = 0;
};
