#include "game/unused/TimedEffects.h"

#include "engine/base/Random.h"
#include "engine/objects/Object.h"

void UIFlashBrilliantEffect::Move(float alpha, float size, float degrees, std::function<void()> then) {
  float seconds = Random().Float(minAnimationDuration, maxAnimationDuration);
  FadeTo(*object->Get<Graphic>(), alpha, seconds);
  if (scale) ScaleTo(*object, {size, size, 1}, seconds);
  if (rotate) TurnTo(*object, TurnAbout({0, 0, 1}, degrees), seconds).Then(std::move(then));
}

void UIFlashBrilliantEffect::StartFlashing() {
  Move(0.65f, maxScale, Random().Float(-180, 180), [this] { Return(); });
}

void UIFlashBrilliantEffect::Return() {
  Move(loop ? 0.35f : 0, 1, 0, [this] {
    if (loop) StartFlashing();
  });
}

void UIGreyScale_Tint::OnCreate() {
  targetGraphic = object->Get<Graphic>();
  if (targetGraphic) m_original = targetGraphic->color();
  SetTargetGraphicColor();
}

void UIGreyScale_Tint::SetEffectFactor(float factor) {
  _effectFactor = factor;
  SetTargetGraphicColor();
}

void UIGreyScale_Tint::SetTargetGraphicColor() {
  if (!targetGraphic) return;
  Colour now = targetGraphic->color();
  float grey = (now.r + now.g + now.b) / 3;
  targetGraphic->SetColor(Lerp(m_original, {grey, grey, grey, now.a}, _effectFactor));
}

void UIScrollAnimateShowContent::Move() {
  ScrollView& scroll = *object->Get<ScrollView>();
  CancelAnimation();
  if (!scroll.content() || scroll.content()->rect()->width() <= object->rect()->width()) return;
  m_tween = Tween(*this, 0, 1, animationDuration, [&scroll](float share) { scroll.SetPosition(0, share); });
  m_tween.ThereAndBack().Then([this] {
    if (loop) Move();
  });
}

void UIScrollImageUVs::OnUpdate(float seconds) {
  RawImage* image = object->Get<RawImage>();
  if (!image) return;
  Area window = image->window();
  window.x += uvScrollSpeed * seconds;
  image->SetWindow(window);
}

void TweenTransformWithCurves::OnEnable() {
  m_initialPosition = object->transform.localPosition();
  m_initialScale = object->transform.localScale();
  m_tween = Tween(*this, 0, 1, time, [this](float share) {
    object->transform.SetLocalPosition(m_initialPosition + Vec3(0, yPos.At(share), 0));
    object->transform.SetLocalScale(m_initialScale + Vec3(xScale.At(share), yScale.At(share), zScale.At(share)));
  });
  m_tween.Repeat(loopCount);
}

void TweenTransformWithCurves::OnDisable() {
  m_tween.Cancel();
  object->transform.SetLocalPosition(m_initialPosition);
  object->transform.SetLocalScale(m_initialScale);
}

void TweenXPos::Place(float shift) {
  Vec3 place = m_initialPosition + Vec3(shift, 0, 0);
  useLocalPos ? object->transform.SetLocalPosition(place) : object->transform.SetPosition(place);
}

void TweenXPos::OnEnable() {
  m_initialPosition = useLocalPos ? object->transform.localPosition() : object->transform.position();
  m_tween = Tween(*this, 0, 1, time, [this](float share) { Place(xPos.At(share)); });
}

void TweenXPos::OnDisable() {
  m_tween.Cancel();
  Place(0);
}
