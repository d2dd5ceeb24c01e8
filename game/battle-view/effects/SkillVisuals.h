#pragma once
// Effects of single skills and buffs that need more than SpawnSimplePrefabFX does.
#include "game/battle-view/effects/SpawnSimplePrefabFX.h"

class StampedeSkill;

/// Grows by half each time the skill is charged, but not so far that it would hide the opponent.
class EnergyBlastChargeVisuals : public SpawnSimplePrefabFX {
 protected:
  void OnPrefabSpawned() override { m_sizeFactor = 1; }
  void CustomRestart() override { m_sizeFactor = std::min(m_sizeFactor * 1.5f, 3.4f); }
  COMPONENT(EnergyBlastChargeVisuals, SpawnSimplePrefabFX)
};

/// With each new charge the monster changes its colour, and gives off more particles.
class FuryChargeVisuals : public SpawnSimplePrefabFX {
 protected:
  void OnPrefabSpawned() override;
  void CustomRestart() override;
  void CustomStop() override;

 private:
  void Glow();
  float stepMultiplier = 1.2f;       // with each charge, the number of particles a second is multiplied by this
  std::vector<Colour> chargeColors;  // one for each charge; later ones keep the last colour
  Ref<Particles> m_particles;
  float m_originalRate = 0;
  size_t m_currentCharge = 0;
  Ref<MonsterView> m_coloured;
  int m_tint = 0;
  COMPONENT(FuryChargeVisuals, SpawnSimplePrefabFX, FIELDS(stepMultiplier, chargeColors))
};

/// Its template's first three objects belong to the buff's levels. Only the present level's is shown.
class FlameOceanVisuals : public SpawnSimplePrefabFX {
 protected:
  void OnPrefabSpawned() override { CustomUpdate(0); }
  void CustomUpdate(float) override;
  COMPONENT(FlameOceanVisuals, SpawnSimplePrefabFX)
};

/// Shows the herd while its leader is hidden, and an effect for each hit.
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
  std::vector<std::pair<Ref<PooledEffect>, float>> m_impacts;  // with the seconds for which they are still shown
  COMPONENT(StampedeVisuals, SpawnSimplePrefabFX, FIELDS(impactPrefabRef))
};
