#pragma once
#include "game/battle-view/effects/BaseFX.h"

enum class AnchorType { CASTER, TARGET, FIELD };
ENUM(AnchorType, CASTER, TARGET, FIELD)
enum class VisibilityType { ALL, ONLY_TARGET };
ENUM(VisibilityType, ALL, ONLY_TARGET)

/// Takes an effect out of the pool, and shows it at a monster or in the arena. It follows the monster, but isn't a part of it, so
/// it stays when another monster comes.
class SpawnSimplePrefabFX : public BaseFX, public IEffectBorrower {
 public:
  const Template& Borrows() const override { return prefabRef; }

 protected:
  void CustomStart() override;
  void CustomStop() override;
  void CustomMonsterStateChanged(StateTags state) override;
  void CustomLateUpdate(float seconds) override;
  /// Called when it has been placed.
  virtual void OnPrefabSpawned() {}
  float m_sizeFactor = 1;     // multiplies the size that is calculated
  bool m_isHeldBack = false;  // while this is set, it stays hidden
  /// Null before it begins and after its end.
  PooledEffect* Spawned() const { return m_instancedGO.Get(); }

 private:
  MonsterView* Anchor() const;
  void LocatePrefab();
  void PutOnCanvas();
  float SizeFor(MonsterView* monster) const;

  Template prefabRef;
  float delay = 0;  // seconds until it appears
  AnchorType anchor = AnchorType::CASTER;
  VisibilityType visibility = VisibilityType::ALL;
  bool attachToMonsterTransform = true;         // whether it follows the monster
  bool setOriginAtMonsterEntityOrigin = false;  // whether it is at the monster's feet; otherwise it is at its middle
  bool turnsWithMonster = false;                // faces where the monster does; otherwise away from the player
  bool detachWhenMonsterEndsMove = false;
  Vec3 positionOffset{0};                 // in its own directions; x in halves of the monster's width, y and z in sizes
  float depthOffsetRelativeToCamera = 0;  // units by which it is moved towards the camera
  bool snapToGround = false;
  float groundOffset = 0;
  float scalemultiplier = 1;
  bool applyBoundsSizeAsScale = true;  // whether it is as large as the monster
  bool scaleWithMonster = false;       // whether it grows, by half at most, if a skill has made its caster larger
  bool ParentToCanvas = false;         // whether it covers the whole screen, below the buttons

  Ref<PooledEffect> m_instancedGO;
  float m_delayTimer = 0;
  bool m_locatePrefabOnUpdate = true;
  COMPONENT(SpawnSimplePrefabFX, BaseFX,
            FIELDS(prefabRef, delay, anchor, visibility, attachToMonsterTransform, setOriginAtMonsterEntityOrigin,
                   turnsWithMonster, detachWhenMonsterEndsMove, positionOffset, depthOffsetRelativeToCamera, snapToGround,
                   groundOffset, scalemultiplier, applyBoundsSizeAsScale, scaleWithMonster, ParentToCanvas))
};
