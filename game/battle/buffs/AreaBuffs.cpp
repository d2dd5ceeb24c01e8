// Buffs that work on a place or on the whole arena, and those that strike when their time is up.
#include "engine/base/Waits.h"
#include "game/battle/Battle.h"
#include "game/battle/buffs/BaseOrbBuff.h"
#include "game/battle/buffs/BuffMakers.h"
#include "game/battle/buffs/LevelBuff.h"

namespace Buffs {
/// Hurts the bearer when its time is up. The damage is the creation parameter, or the definition's if that is 0.
class LateBlow : public BuffControllerBase {
 public:
  void OnExpired() override {
    int damage = CreationParam != 0 ? CreationParam : CalculateDamageAfterCasterModifiers();
    if (damage > 0) mMonster->Hurt(*this, CalculateDamageAfterTargetModifiers(*mMonster, damage));
  }
};

struct SeedNetMessage {
  Vec3 plantedPosition{0};
  DESCRIBE(SeedNetMessage, Nothing, FIELDS(plantedPosition))
};

/// A seed that lies on the ground until it opens.
class SeedBuff : public LateBlow {
 public:
  const FX_CustomData* CustomFxData() const override { return m_place ? &*m_place : nullptr; }
  void ReceiveMessage(ByteReader& reader) override {
    m_place = FX_CustomData{reader.Read<SeedNetMessage>().plantedPosition};
    ShowPlanting().Forget();
  }

 protected:
  /// Only the first update sends the place, as clients know the buff by then.
  void OnUpdate(float) override {
    if (!Decides() || m_place) return;
    m_place = FX_CustomData{{mMonster->Body().Position().x, 0, mMonster->Body().Position().z}};
    SendMessage(SeedNetMessage{m_place->CustomPosition});
  }

 private:
  Task<> ShowPlanting() {
    co_await NextFrame();
    if (Ref<IFXController> effects = Effects()) effects->Buff_PlayCustomFX("OnSeedPlanted", *this, true);
  }
  std::optional<FX_CustomData> m_place;
};

struct FlameOceanNetMessage {
  float radius = 0;
  DESCRIBE(FlameOceanNetMessage, Nothing, FIELDS(radius))
};

/// While the monster has this buff, the enemy burns. Each level burns more.
class FlameOcean : public FadingBuff {
 public:
  void OnCreate() override {
    FadingBuff::OnCreate();
    SetLifetime(LifetimeOfLevel());
    for (const char* burnsUp : {"WaterOrbBuff", "FireOrbBuff", "ElectricOrbBuff"})
      if (auto* orb = dynamic_cast<BaseOrbBuff*>(mMonster->Buffs().Find(burnsUp))) orb->Explode();
  }
  void OnRefresh() override {
    FadingBuff::OnRefresh();
    SetLifetime(LifetimeOfLevel());
  }
  void OnDestroy() override {
    MonsterController* enemy = battle().GetFirstEnemy(*mMonster);
    if (enemy && Decides()) PutOut(*enemy);
  }
  void SerializeCustomData(ByteWriter& writer) const override { writer.Write(m_EffectRadius); }
  void DeserializeCustomData(ByteReader& reader) override { m_EffectRadius = reader.Read<float>(); }
  void ReceiveMessage(ByteReader& reader) override {
    m_EffectRadius = reader.Read<FlameOceanNetMessage>().radius;
    if (reader.left() > 0) FadingBuff::ReceiveMessage(reader);
  }

 protected:
  void TellLevel() override {
    ByteWriter message;
    message.Write(FlameOceanNetMessage{m_EffectRadius}, BuffLevel);
    SendPayload(message.Take());
  }
  float LifetimeOfLevel() const override { return mDef->GetCustomDataForLevel("lifeTimeInSecs", BuffLevel); }
  void OnUpdate(float seconds) override {
    m_secondsToBurn -= seconds;
    if (m_secondsToBurn > 0 || !Decides()) return;
    m_secondsToBurn += 1;
    MonsterController* enemy = battle().GetFirstEnemy(*mMonster);
    bool isReached =
        enemy && enemy->IsOnField() && DistanceOnGround(enemy->Body().Position(), mMonster->Body().Position()) <= m_EffectRadius;
    if (!isReached) return;
    PutOut(*enemy, BuffLevel);
    enemy->Buffs().Add(*this, DebuffOfLevel(BuffLevel));
  }

 private:
  /// Removes the debuffs of all levels but this one.
  static void PutOut(MonsterController& enemy, int but = 0) {
    for (int level = 1; level <= 3; level++)
      if (level != but) enemy.Buffs().Remove(DebuffOfLevel(level));
  }
  static int DebuffOfLevel(int level) {
    return BuffDef::GenerateIdFromName("FlameOceanDebuff_Lv" + std::to_string(std::min(level, 3)));
  }
  float m_EffectRadius = 17;  // units, which is enough for the whole arena
  float m_secondsToBurn = 0;
};

struct VortexBuffNetMessage {
  float damageAbsorbed = 0;
  DESCRIBE(VortexBuffNetMessage, Nothing, FIELDS(damageAbsorbed))
};

/// Absorbs all damage to its monster. When its time is up, the enemy gets it.
class VortexBuff : public BuffControllerBase {
 public:
  void OnCreate() override {
    MonsterController* enemy = battle().GetFirstEnemy(*mMonster);
    BuffControllerBase* leech = enemy ? enemy->Buffs().Find("LifeLeechBuff") : nullptr;
    if (leech && Decides()) leech->Stop();
  }
  bool ProtectsFromSkillEffect(const SkillDef& skill, const MonsterController*) const override {
    return skill.name == "LifeLeech";
  }
  void ModifyReceivedDamage(const IBattleEffector&, const IScaledDef*, float& damage) override {
    if (damage <= 0 || ShouldBeDestroyed()) return;
    m_damageAbsorbed += damage;
    SendMessage(VortexBuffNetMessage{damage});
    damage = 0;
  }
  bool AllowZeroDamageEvent(const IBattleEffector&, const IScaledDef*) const override { return false; }
  void ReceiveMessage(ByteReader& reader) override {
    float damage = reader.Read<VortexBuffNetMessage>().damageAbsorbed;
    m_damageAbsorbed += damage;
    Ref<IFXController> effects = Effects();
    if (!effects || damage <= 0) return;
    effects->Buff_PlayCustomFX("AbsorbDamage", *this);
    effects->Buff_PlayCustomFX("AbsorbDamage_Anim", *this);
  }
  void OnExpired() override {
    MonsterController* enemy = battle().GetFirstEnemy(*mMonster);
    int damage = RoundToInt(m_damageAbsorbed);
    if (enemy && damage > 0) enemy->Buffs().Add(*this, BuffDef::GenerateIdFromName("VortexExplosionBuff"), damage);
  }
  void OnDestroy() override {
    Ref<IFXController> effects = Effects();
    if (effects && mMonster->CurrentStateTag() != StateTags::DEAD)
      effects->Buff_PlayCustomFX(m_damageAbsorbed != 0 ? "VortexSuccess" : "VortexFailure", *this);
  }

 private:
  float m_damageAbsorbed = 0;
};

/// Drops a stone on the enemy in each step. Each new cast lowers CreationParam by one.
class MeteorRainBuff : public BuffControllerBase {
 public:
  void OnRefresh() override { CreationParam--; }
  void OnSequentialEffect() override {
    MonsterController* enemy = battle().GetFirstEnemy(*mMonster);
    if (!enemy || !enemy->IsOnField()) return;
    Projectile& stone = Projectile::Launch(battle(), *this, *enemy, Projectile::Aim(*mDef, *mMonster, *enemy));
    stone.OnTargetMonsterHit.Connect(
        this, [this](Projectile&, MonsterController& struck) { struck.Hurt(*this, CalculateDamageAfterModifiers(struck)); });
  }
};
}  // namespace Buffs

void AddAreaBuffs(BuffMakers& makers) {
  for (const char* name : {"AftershockDebuff", "ThunderboltPreStun", "VortexExplosionBuff"})
    makers[name] = NewBuff<Buffs::LateBlow>;
  makers["MochiSeedBuff"] = NewBuff<Buffs::SeedBuff>;
  makers["PiroPiroSeedBuff"] = {NewBuff<Buffs::SeedBuff>, "damage"};
  makers["FlameOcean"] = {NewBuff<Buffs::FlameOcean>, "lifeTimeInSecs"};
  makers["VortexBuff"] = NewBuff<Buffs::VortexBuff>;
  makers["MeteorRainBuff"] = {NewBuff<Buffs::MeteorRainBuff>, "damage"};
}
