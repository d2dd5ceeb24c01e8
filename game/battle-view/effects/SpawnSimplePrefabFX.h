#pragma once
#include "game/battle-view/effects/BaseFX.h"

enum class AnchorType { CASTER, TARGET, FIELD };
ENUM(AnchorType, CASTER, TARGET, FIELD)
enum class VisibilityType { ALL, ONLY_TARGET };
ENUM(VisibilityType, ALL, ONLY_TARGET)

/// Takes a look out of the pool and shows it at somebody, or on the field. It follows them without being part of them, so that it
/// outlives a change of monsters.
class SpawnSimplePrefabFX : public BaseFX, public IEffectBorrower {
 public:
  const Template& Borrows() const override { return prefabRef; }

 protected:
  void CustomStart() override;
  void CustomStop() override;
  void CustomMonsterStateChanged(StateTags state) override;
  void CustomLateUpdate(float seconds) override;
  /// It is placed.
  virtual void OnPrefabSpawned() {}
  float m_sizeFactor = 1;     // beside all else
  bool m_isHeldBack = false;  // doesn't show yet
  /// None before and after.
  PooledEffect* Spawned() const { return mInstancedGO.Get(); }

 private:
  MonsterView* Anchor() const;
  void LocatePrefab();
  void PutOnCanvas();
  float SizeFor(MonsterView* monster) const;

  Template prefabRef;
  float delay = 0;  // seconds until it shows
  AnchorType anchor = AnchorType::CASTER;
  VisibilityType visibility = VisibilityType::ALL;
  bool attachToMonsterTransform = true;         // follows
  bool setOriginAtMonsterEntityOrigin = false;  // at the feet, else at the middle
  bool turnsWithMonster = false;                // looks where it looks; else away from the player
  bool detachWhenMonsterEndsMove = false;
  Vec3 positionOffset{0};                 // as it is turned; x in halves of the monster's width, the others in its size
  float depthOffsetRelativeToCamera = 0;  // towards the camera
  bool snapToGround = false;
  float groundOffset = 0;
  float scalemultiplier = 1;
  bool applyBoundsSizeAsScale = true;  // as large as the monster
  bool scaleWithMonster = false;       // grows with a caster that a skill has made larger, at most by half
  bool ParentToCanvas = false;         // over the whole screen, below the interface

  Ref<PooledEffect> mInstancedGO;
  float m_delayTimer = 0;
  bool m_locatePrefabOnUpdate = true;
  COMPONENT(SpawnSimplePrefabFX, BaseFX,
            FIELDS(prefabRef, delay, anchor, visibility, attachToMonsterTransform, setOriginAtMonsterEntityOrigin,
                   turnsWithMonster, detachWhenMonsterEndsMove, positionOffset, depthOffsetRelativeToCamera, snapToGround,
                   groundOffset, scalemultiplier, applyBoundsSizeAsScale, scaleWithMonster, ParentToCanvas))
};
