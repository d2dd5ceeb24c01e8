#include "game/unused/LookSwitches.h"

#include "engine/render/world/Cameras.h"

void AutoSetFrontBackSprite::OnUpdate(float) {
  const Camera* camera = TheCameras().main(object);
  if (!camera || !m_FrontView || !m_BackView) return;
  Vec3 way = object->transform.position() - camera->object->transform.position(), forward = object->transform.forward();
  float before = std::exchange(m_along, glm::dot(Normalized(Vec2(way.x, way.z)), Vec2(forward.x, forward.z)));
  bool turnsToUs = m_along < 0 && before >= 0, turnsAway = m_along > 0 && before <= 0;
  if (!turnsToUs && !turnsAway) return;
  m_FrontView->SetActive(turnsToUs);
  m_BackView->SetActive(turnsAway);
}

void MaterialColorMultiply::OnLateUpdate(float) {
  constexpr const char* tint = "_TintColor";
  for (Renderer* renderer : object->AllBelow<Renderer>()) {
    const Asset<Material>& material = renderer->material();
    if (material && material->Has(tint))
      renderer->values.Set(tint, material->Get(tint).number * Vec4(color.r, color.g, color.b, color.a));
  }
}

void ChangeColor::OnEnable() {
  Object* picture = r || !object->parent() ? nullptr : object->parent()->Child("Sprite");
  if (picture) r = picture->Get<SpriteRenderer>();
  if (r) originalColor = std::exchange(r->color, color);
}

void ChangeColor::OnDisable() {
  if (r) r->color = originalColor;
}
