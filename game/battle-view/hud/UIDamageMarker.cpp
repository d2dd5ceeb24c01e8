#include "game/battle-view/hud/UIDamageMarker.h"

#include "engine/render/world/Cameras.h"
#include "engine/ui/Canvases.h"

void UIDamageMarker::Show(MonsterView& over, int place, bool atRight) {
  m_over = &over;
  m_place = place;
  m_isAtRight = atRight;
  m_seconds = 0;
  LayoutNow(*object);  // its place depends on its width
  ShowNow();
}

float UIDamageMarker::HalfWidth() const {
  if (!amountText) return object->rect()->width() / 2;
  float picture = skillIcon->object->activeSelf() ? skillIcon->object->rect()->width() : 0;
  return (std::max(amountText->object->rect()->width(), missedText->object->rect()->width()) + picture) / 2;
}

namespace {
// These are in widths of a number that lies on a monster.
constexpr float aside = 0.7f;     // how far it is moved to the right, so that one on the other monster has room
constexpr float farAside = 0.2f;  // how far it is moved to the left, away from the buttons
}  // namespace

Vec2 UIDamageMarker::PlaceOver(const MonsterView& monster) {
  const Camera* camera = TheCameras().main(monster.object);
  if (!camera) return m_anchor;
  Box box = monster.bounds();
  Vec2 screen = TheCanvases().screen();
  float unit = object->parent()->transform.scale().x, half = object->rect()->height() / 2;
  Vec2 body = camera->ToScreen(box.centre());
  float feet = camera->ToScreen(box.low).y;
  if (m_seconds == 0) m_isNear = body.x <= screen.x / 2;
  if (onBody && m_isNear) return {body.x + aside * float(m_place) * object->rect()->width() * unit, Lerp(body.y, feet, 0.4f)};
  if (onBody) return {body.x - farAside * object->rect()->width() * unit, feet - 0.4f * half * unit};
  Vec2 head = Vec2(camera->ToScreen({box.centre().x, box.high.y, box.centre().z})) + Vec2(0, half * unit);
  if (head.y + (half + scoreboard) * unit <= screen.y) return head + (nextAbove * float(m_place) + Vec2(2 * lift, 0)) * unit;
  float width = std::abs(camera->ToScreen(box.high).x - camera->ToScreen(box.low).x);
  float way = m_isAtRight ? 1 : -1, room = (HalfWidth() + 10) * unit;
  float taken = m_isNear ? 0.42f + aside * float(m_clearOf ? m_clearOf->m_place : 0) : way < 0 ? 0.42f + farAside : 0;
  float other = m_clearOf ? taken * m_clearOf->object->rect()->width() * unit : 0;
  Vec2 beside(way * (std::max(width / 2, other) + room), lift * unit);  // so that the numbers of both monsters have room
  Vec2 place = body + beside + nextBeside * way * unit * float(m_place);
  return {std::clamp(place.x, room, screen.x - room), place.y};
}

void UIDamageMarker::OnLateUpdate(float seconds) {
  if (m_seconds < 0) return;
  m_seconds += seconds;
  if (m_seconds >= time) return object->SetActive(false);
  ShowNow();
}

void UIDamageMarker::ShowNow() {
  float share = m_seconds / time, unit = object->parent()->transform.scale().x;
  if (m_over) m_anchor = PlaceOver(*m_over);
  Vec2 shown = m_anchor + Vec2(0, yPos.At(share)) * unit;
  if (m_place == 0) shown.y = std::min(shown.y, TheCanvases().screen().y - castBars * unit);
  object->transform.SetPosition(Vec3(shown, 0));
  object->transform.SetLocalScale(growth.At(share));
  object->Get<CanvasGroup>()->SetAlpha(opacity.At(share));
}
