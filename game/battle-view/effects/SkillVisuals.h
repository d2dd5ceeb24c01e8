#pragma once
// What single skills and buffs need beyond a look that follows somebody.
#include "game/battle-view/effects/SpawnSimplePrefabFX.h"

class StampedeSkill;

/// Grows by half with each charge.
class EnergyBlastChargeVisuals : public SpawnSimplePrefabFX {
 protected:
  void OnPrefabSpawned() override { m_sizeFactor = 1; }
  void CustomRestart() override { m_sizeFactor *= 1.5f; }
  COMPONENT(EnergyBlastChargeVisuals, SpawnSimplePrefabFX)
};

/// The monster glows hotter, and more rises from it, with each charge of its anger.
class FuryChargeVisuals : public SpawnSimplePrefabFX {
 protected:
  void OnPrefabSpawned() override;
  void CustomRestart() override;
  void CustomStop() override;

 private:
  void Glow();
  float stepMultiplier = 1.2f;       // multiplies the particles per second, with each charge
  std::vector<Colour> chargeColors;  // one for each charge; the last one stays
  Ref<Particles> m_particles;
  float m_originalRate = 0;
  size_t m_currentCharge = 0;
  Ref<MonsterView> m_coloured;
  int m_tint = 0;
  COMPONENT(FuryChargeVisuals, SpawnSimplePrefabFX, FIELDS(stepMultiplier, chargeColors))
};

/// Of its look's first three objects shows the one of the buff's level.
class FlameOceanVisuals : public SpawnSimplePrefabFX {
 protected:
  void OnPrefabSpawned() override { CustomUpdate(0); }
  void CustomUpdate(float) override;
  COMPONENT(FlameOceanVisuals, SpawnSimplePrefabFX)
};

/// The herd runs while its leader is out of sight, and each hit bursts.
class StampedeVisuals : public SpawnSimplePrefabFX {
 protected:
  void OnPrefabSpawned() override;
  void CustomUpdate(float) override;
  void CustomMonsterStateChanged(StateTags state) override;
  void CustomStop() override;

 private:
  void ShowHerd(bool herd);
  void PlayImpactEffect(Vec3 position);
  StampedeSkill* Skill() const;

  Template impactPrefabRef;
  std::vector<std::pair<Ref<PooledEffect>, float>> m_impacts;  // and the seconds that they still have
  COMPONENT(StampedeVisuals, SpawnSimplePrefabFX, FIELDS(impactPrefabRef))
};
