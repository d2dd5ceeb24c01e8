#pragma once
#include "game/battle/entities/BattleEntity.h"

class BattleEntitySystem;
class MonsterController;
struct MonsterSkinDef;

/// A monster's place in the arena. The server moves the box that can be hit. A client predicts where that is, and shows the
/// monster there.
class MonsterBody {
 public:
  explicit MonsterBody(MonsterController& monster) : m_monster(monster) {}

  /// Server: makes the monster's entities, at its home.
  void Create(BattleEntitySystem& entities, Vec3 home);
  /// The server writes these values, and a client reads them.
  void Write(ByteWriter& writer) const;
  void Read(ByteReader& reader, BattleEntitySystem& entities);
  /// Makes it as large as this skin, and puts it back home.
  void Fit(const MonsterSkinDef* skin);

  Vec3 Home() const { return m_home; }
  void SetHome(Vec3 place) { m_home = m_predicted = m_shown = place; }
  BattleEntity& Box() const { return *m_box; }  // the shape that can be hit
  BattleEntity& HomeEntity() const { return *m_homeEntity; }
  /// On the server this is where the monster is, and on a client where it is predicted to be.
  Vec3 Position() const;
  void SetPosition(Vec3 position);
  /// On a client this is where the monster is shown, and on the server where it is.
  Vec3 ShownPosition() const;
  void ShowPrediction() { m_shown = m_predicted; }
  void Jump(Vec3 position) { m_predicted = m_shown = position; }
  void MoveHome(float seconds);
  void ComeDown(float seconds);
  /// Whether the two touch. Heights don't count, as small and large monsters must meet, too.
  bool HasReached(const BattleEntity& entity) const;
  void CorrectPrediction(float step);
  bool IsBehindHome() const;

  // While somebody has pushed and not popped yet, the monster can't be hit.
  void PushDisableCollision();
  void PopDisableCollision();

 private:
  void OnSizeChanged();

  MonsterController& m_monster;
  Ref<BattleEntity> m_box, m_homeEntity;  // the battle owns them
  Vec3 m_home{0}, m_predicted{0}, m_shown{0};
  int m_collisionsOff = 0;
};
