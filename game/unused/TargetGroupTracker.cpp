#include "game/unused/TargetGroupTracker.h"

#include <algorithm>

void CameraPivot::UpdatePosition() {
  if (!monster) return object->transform.SetLocalPosition(Vec3(0));
  Vec3 middle = monster->GetWorldSpaceCenter();
  object->transform.SetPosition({middle.x, std::max(middle.y, minY), middle.z});
}

void TargetGroupTracker::UpdateBounds() {
  const std::vector<Ref<Object>>& members = object->Get<CameraGroup>()->members;
  targetRadius.resize(members.size());
  for (size_t i = 0; i < members.size(); i++) {
    CameraPivot* pivot = members[i] ? members[i]->Get<CameraPivot>() : nullptr;
    if (!pivot || !pivot->object->parent()) continue;
    for (MonsterView* view : pivot->object->parent()->AllBelow<MonsterView>()) {
      float height = view->IsHidden() ? 0 : view->bounds().size().y;
      if (height <= 0) continue;  // the monster's picture hasn't been loaded yet
      pivot->monster = view;
      targetRadius[i] = height * factor / 2;
      break;
    }
    pivot->UpdatePosition();
  }
}

void TargetGroupTracker::OnUpdate(float seconds) {
  std::vector<float>& radii = object->Get<CameraGroup>()->radii;
  radii.resize(std::max(radii.size(), targetRadius.size()));
  for (size_t i = 0; i < targetRadius.size(); i++)
    radii[i] = MoveTowards(radii[i], std::clamp(targetRadius[i], minRadius, maxRadius), radiusLerpSpeed * seconds);
}
