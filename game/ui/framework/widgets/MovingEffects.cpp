#include "game/ui/framework/widgets/MovingEffects.h"

#include "engine/base/Time.h"
#include "engine/objects/Object.h"
#include "engine/ui/Shapes.h"

void UIEffectJumpAnimation::SetEffectFactor(int factor) {
  if (factor != std::exchange(effectFactor, factor)) MarkChanged();
}

void UIEffectJumpAnimation::OnUpdate(float) {
  if (effectFactor > 0) MarkChanged();
}

void UIEffectJumpAnimation::Modify(Shape& shape) {
  constexpr double jumpsEachSecond = 1.6;
  float height = object->rect()->height() / 3 * float(effectFactor) / 255;
  float rise = height * float(std::abs(std::sin(Time().game * jumpsEachSecond * 3.14159)));
  for (ShapeCorner& corner : shape.corners) corner.place.y += rise;
}

void LoadingEffect::OnUpdate(float seconds) {
  if (loading) object->transform.SetLocalRotation(object->transform.localRotation() * TurnAbout({0, 0, 1}, rotSpeed * seconds));
}
