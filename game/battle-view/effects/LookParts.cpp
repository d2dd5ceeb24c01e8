#include "game/battle-view/effects/LookParts.h"

#include "engine/objects/World.h"
#include "game/battle-view/BattleCameraController.h"
#include "game/figures/monsters/MonsterView.h"

void CopyMonsterSprite::Initialize(MonsterView& origin, MonsterView&) {
  for (Ref<SpriteRenderer>& copy : spritesToReplace) origin.CopyTo(*copy);
}

void SnapToGround::OnLateUpdate(float) {
  Vec3 place = object->transform.position();
  object->transform.SetPosition({place.x, 0, place.z});
  object->transform.SetRotation(Quat(1, 0, 0, 0));
}

void AnimableCameraShake::OnLateUpdate(float) {
  auto* camera = ShakeAmplitude > 0 ? world().First<BattleCameraController>() : nullptr;
  if (camera) camera->Shake(0.1f, ShakeAmplitude);  // the shaking ends by itself soon after this object is gone
}
