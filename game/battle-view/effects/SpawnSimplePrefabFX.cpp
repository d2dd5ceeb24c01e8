#include "game/battle-view/effects/SpawnSimplePrefabFX.h"

#include "engine/render/world/Cameras.h"
#include "game/battle-view/effects/BattleEffects.h"
#include "game/battle-view/hud/UIIngameManager.h"
#include "game/battle/monster/MonsterController.h"
#include "game/figures/monsters/MonsterView.h"

void SpawnSimplePrefabFX::CustomStart() {
  if (visibility == VisibilityType::ONLY_TARGET && !Caster()->IsInLocalTeam()) return;
  if (!prefabRef) return;
  m_instancedGO = &effects().pool().Lend(prefabRef);
  m_instancedGO->SetSign(cause().sign);
  m_delayTimer = delay;
  m_locatePrefabOnUpdate = attachToMonsterTransform && !ParentToCanvas;
  if (ParentToCanvas)
    PutOnCanvas();
  else
    LocatePrefab();
  if (CasterMonsterView() && TargetMonsterView()) m_instancedGO->Connect(*CasterMonsterView(), *TargetMonsterView());
  OnPrefabSpawned();
  if (delay <= 0 && !m_isHeldBack) m_instancedGO->object->SetActive(true);
}

void SpawnSimplePrefabFX::CustomStop() {
  if (m_instancedGO) effects().pool().GiveBack(*m_instancedGO);
  m_instancedGO = nullptr;
}

void SpawnSimplePrefabFX::CustomMonsterStateChanged(StateTags state) {
  if (detachWhenMonsterEndsMove && state != StateTags::MOVE) m_locatePrefabOnUpdate = false;
}

void SpawnSimplePrefabFX::CustomLateUpdate(float seconds) {
  if (!m_instancedGO) return;
  m_instancedGO->SetTimeScale(TimeScale());
  if (m_locatePrefabOnUpdate) LocatePrefab();
  if (m_delayTimer > 0) m_delayTimer -= seconds;
  // A lasting effect is hidden while its monster is, for example below the ground.
  MonsterView* monster = Anchor();
  bool isHidden = m_locatePrefabOnUpdate && !ResponsibleOfSelfDestruction() && (!monster || monster->IsHidden());
  m_instancedGO->object->SetActive(m_delayTimer <= 0 && !m_isHeldBack && (anchor == AnchorType::FIELD || !isHidden));
}

void SpawnSimplePrefabFX::PutOnCanvas() {
  auto* interface = world().First<UIIngameManager>();
  if (!interface) return;
  Object& shown = *m_instancedGO->object;
  shown.SetParent(interface->object);
  shown.SetIndex(0);
  shown.NeedRect().SetInsets(0, 0, 0, 0);
}

MonsterView* SpawnSimplePrefabFX::Anchor() const {
  return anchor == AnchorType::CASTER ? CasterMonsterView() : anchor == AnchorType::TARGET ? TargetMonsterView() : nullptr;
}

/// An effect with the size 1 fits a monster with a height of 2.
float SpawnSimplePrefabFX::SizeFor(MonsterView* monster) const {
  if (!applyBoundsSizeAsScale || !monster) return scalemultiplier;
  Box bounds = monster->bounds();
  return bounds.IsEmpty() ? scalemultiplier : scalemultiplier * (bounds.high.y - bounds.low.y) / 2;
}

void SpawnSimplePrefabFX::LocatePrefab() {
  MonsterView* monster = Anchor();
  if (!monster && anchor != AnchorType::FIELD) return;  // there is no monster now, so it stays where it is
  Transform& shown = m_instancedGO->object->transform;
  float size = SizeFor(monster) * m_sizeFactor;
  if (scaleWithMonster && CasterMonsterView()) {
    float scale = CasterMonsterView()->object->transform.localScale().x;
    size *= scale <= 1 ? scale : 1 + std::min(scale / 2, 1.f) / 2;
  }
  m_instancedGO->SetSize(size);
  MonsterView* leader = monster ? monster : CasterMonsterView();
  Quat turn = (turnsWithMonster && leader ? leader->object : effects().object)->transform.rotation();
  Vec3 place(0);
  if (monster) place = setOriginAtMonsterEntityOrigin ? monster->object->transform.position() : monster->GetWorldSpaceCenter();
  if (cause().place) place = cause().place->CustomPosition;
  float halfWidth = monster ? (monster->bounds().high.x - monster->bounds().low.x) / 2 : 1;
  place += turn * (positionOffset * Vec3(halfWidth, size, size));
  const Camera* camera = depthOffsetRelativeToCamera != 0 ? TheCameras().main(object) : nullptr;
  if (camera) place += Normalized(camera->object->transform.position() - place) * depthOffsetRelativeToCamera;
  if (snapToGround) place.y = groundOffset;
  shown.SetPosition(place);
  shown.SetRotation(turn);
}
