#include "game/base/ScreenPlaces.h"

#include "engine/objects/World.h"

Area GetWorldRect(const Rect& rect) {
  Vec3 corner = rect.Corners()[0];
  return {corner.x, corner.y, rect.width(), rect.height()};
}

Vec2 GetScreenPosition(const Object& onCanvas) { return onCanvas.transform.position(); }

void SetScreenPosition(Object& onCanvas, Vec2 screenPoint) {
  Vec3 place{screenPoint, 0};
  if (onCanvas.parent()) place = onCanvas.parent()->transform.ToLocal(place);
  onCanvas.transform.SetLocalPosition({place.x, place.y, 0});
}
