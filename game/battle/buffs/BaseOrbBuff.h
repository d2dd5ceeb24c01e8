#pragma once
#include "engine/base/Task.h"
#include "game/battle/buffs/BuffControllerBase.h"

class IProjectileView;

/// A small ball that circles the monster that has this buff. The server and each client move their own copy. The server decides
/// what it touches.
class BaseOrbBuff : public BuffControllerBase {
 public:
  void OnCreate() override;
  void OnDestroy() override;
  void OnMonsterStateChange(StateTags state) override;
  void SerializeCustomData(ByteWriter& writer) const override { writer.Write(m_orbEntityId, currentAngle); }
  void DeserializeCustomData(ByteReader& reader) override { reader.Read(m_orbEntityId, currentAngle); }
  void ReceiveMessage(ByteReader& reader) override;
  /// Ends the orb with an effect. Some kinds ignore this.
  virtual void Explode();

 protected:
  enum MessageType : int { CREATION, PLAY_IMPACT, PLAY_CUSTOM_EVENT, BOUNCE };

  void OnUpdate(float seconds) override;
  /// Server: called in each step in which it touches the enemy.
  virtual void OnEnemyTouched(MonsterController&) {}
  /// Server: a shot or another orb has touched it. By default both end.
  virtual void OnShotTouched(Projectile& shot);
  /// Server: does the orb's damage to a monster, unless something protects that.
  void Hurt(MonsterController& monster);
  virtual int DamageOfOwner() const;
  void Show(MessageType what, const std::string& eventName = "");

  Projectile* Orb() const;
  bool ReactsTo(const Projectile& shot) const;
  int m_clockwise = 1;     // 1 or −1
  float currentAngle = 0;  // degrees

 private:
  float CalculateOrbitRadius() const;
  float FindSpawnAngle(float preferred) const;
  void LaunchOrb();
  void Turn(float seconds);
  void FindContacts();
  Ref<IProjectileView> View() const;
  Task<> PlayFX(MessageType what, std::string eventName);

  int m_orbEntityId = -1;  // −1 until it is known
  int m_damage = 0;
  float m_orbScale = 0.5f;
  float m_speed = 0;
  float m_orbitRadius = 2, m_formerRadius = 2;
  float m_readjusting = 0;  // seconds until the radius fits the new monster
  Vec3 m_monsterFrontVector{0};
  Vec3 m_direction{0, 1, 0};  // the axis around which it circles
  bool m_sameY = false;
  float m_originY = 1.2f;
};
