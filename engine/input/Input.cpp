#include "engine/input/Input.h"

#include <stdexcept>

#include "engine/input/Delivery.h"
#include "engine/input/SystemEvents.h"
#include "engine/objects/World.h"

namespace {
Input* s_input = nullptr;

Object* TopHit(Vec2 point) {
  std::vector<Object*> hits = Hits(point);
  return hits.empty() ? nullptr : hits.front();
}

bool IsWithin(const Object* object, const Object* tree) {
  while (object && object != tree) object = object->parent();
  return object != nullptr;
}
}  // namespace

Input& TheInput() {
  if (!s_input) throw std::logic_error("there is no input yet");
  return *s_input;
}

std::vector<Object*> Hits(Vec2 point) { return TheInput().findHits ? TheInput().findHits(point) : std::vector<Object*>{}; }

Input::Input(World& world) {
  if (s_input) throw std::logic_error("there is one input at a time");
  s_input = this;
  world.At(Phase::Input).Connect(this, &Input::Deliver);
}

Input::~Input() {
  End();
  s_input = nullptr;
}

void Input::Press(Vec2 point, int finger) { m_queue.push_back(PointerAction{PointerAction::Press, finger, point}); }
void Input::Move(Vec2 point, int finger) { m_queue.push_back(PointerAction{PointerAction::Move, finger, point}); }
void Input::Release(Vec2 point, int finger) { m_queue.push_back(PointerAction{PointerAction::Release, finger, point}); }
void Input::Wheel(Vec2 point, Vec2 steps) { m_queue.push_back(PointerAction{PointerAction::Wheel, 0, point, steps}); }
void Input::KeyDown(const KeyEvent& event) { m_queue.push_back(KeyAction{event, true}); }
void Input::KeyUp(KeyCode key) { m_queue.push_back(KeyAction{{key}, false}); }
void Input::Type(std::string text) { m_queue.push_back(TextAction{std::move(text), false}); }
void Input::Compose(std::string text) { m_queue.push_back(TextAction{std::move(text), true}); }

void Input::Deliver() {
  m_pointer.pressed = m_pointer.released = false;
  m_pressed.clear();
  m_justPressed.clear();
  size_t count = m_queue.size();  // events that handlers add now are handled in the next frame
  for (; count > 0; count--) {
    Action action = m_queue.front();
    auto* pointer = std::get_if<PointerAction>(&action);
    if (pointer && pointer->kind == PointerAction::Release && m_justPressed.contains(pointer->finger)) return;
    m_queue.pop_front();
    std::visit([this](auto& known) { Apply(known); }, action);
  }
}

void Input::Apply(const PointerAction& action) {
  if (action.kind == PointerAction::Wheel) {
    PointerEvent event{.kind = PointerEvent::Kind::Wheel, .position = action.point, .delta = action.steps};
    if (Object* hit = TopHit(action.point)) Forward(event, *hit);
    return;
  }
  auto touch = m_touches.find(action.finger);
  if (action.kind == PointerAction::Press) {
    if (touch == m_touches.end() && (multiTouch || m_touches.empty())) Begin(action);
    return;
  }
  if (touch == m_touches.end()) {
    if (m_touches.empty()) m_pointer.position = action.point;  // a mouse is moved without a button
    return;
  }
  Follow(touch->second, action.point);
  if (action.kind == PointerAction::Move) return;
  Touch finished = std::move(touch->second);
  m_touches.erase(touch);
  Finish(std::move(finished));
}

void Input::Begin(const PointerAction& action) {
  m_justPressed.insert(action.finger);
  if (m_touches.empty()) {
    m_pointer.pressed = true;
    m_pointer.position = action.point;
  }
  Object* hit = TopHit(action.point);
  Touch& touch = m_touches[action.finger];
  touch.event = {.kind = PointerEvent::Kind::Down,
                 .finger = action.finger,
                 .position = action.point,
                 .pressPosition = action.point,
                 .pressed = hit,
                 .below = hit};
  touch.press = HandlerOf(PointerEvent::Kind::Down, hit);
  touch.click = HandlerOf(PointerEvent::Kind::Click, hit);
  touch.drag = HandlerOf(PointerEvent::Kind::Drag, hit);
  m_pointer.touches = int(m_touches.size());
  PointerEvent event = touch.event;
  Ref<Object> receiver = touch.press;
  if (m_focus && !(m_focusObject && IsWithin(hit, m_focusObject.Get()))) SetFocus({});
  if (receiver) Send(event, *receiver);
}

void Input::Follow(Touch& touch, Vec2 point) {
  if (m_touches.begin()->first == touch.event.finger) m_pointer.position = point;
  Vec2 way = point - touch.event.pressPosition;
  bool begins = !touch.event.dragging && touch.drag && glm::dot(way, way) >= dragDistance * dragDistance;
  if (touch.event.dragging && point == touch.event.position) return;
  touch.event.delta = begins ? way : point - touch.event.position;
  touch.event.position = point;
  if (!begins && !touch.event.dragging) return;

  touch.event.below = TopHit(point);
  touch.event.dragging = true;
  PointerEvent event = touch.event;
  Ref<Object> receiver = touch.drag;
  event.kind = PointerEvent::Kind::BeginDrag;
  if (begins && receiver) Send(event, *receiver);
  event.kind = PointerEvent::Kind::Drag;
  if (receiver) Send(event, *receiver);
}

void Input::Finish(Touch touch) {
  m_pointer.touches = int(m_touches.size());
  if (m_touches.empty() || touch.event.finger < m_touches.begin()->first) m_pointer.released = true;
  PointerEvent& event = touch.event;
  event.delta = {0, 0};
  event.below = TopHit(event.position);
  event.clicks = !event.dragging && touch.click && HandlerOf(PointerEvent::Kind::Click, event.below.Get()) == touch.click.Get();
  event.kind = PointerEvent::Kind::Up;
  if (touch.press) Send(event, *touch.press);
  event.kind = PointerEvent::Kind::Click;
  if (event.clicks && touch.click) Send(event, *touch.click);
  event.kind = PointerEvent::Kind::EndDrag;
  if (event.dragging && touch.drag) Send(event, *touch.drag);
}

void Input::Apply(const KeyAction& action) {
  if (!action.down) {
    m_held.erase(action.event.key);
    return;
  }
  if (m_focus) return m_focus->OnKey(action.event);
  if (m_held.insert(action.event.key).second) m_pressed.insert(action.event.key);
}

void Input::Apply(const TextAction& action) {
  if (!m_focus) return;
  if (action.composing)
    m_focus->OnComposing(action.text);
  else
    m_focus->OnText(action.text);
}

KeyState Input::key(KeyCode key) const {
  if (m_focus) return {};
  return {m_held.contains(key), m_pressed.contains(key)};
}

void Input::SetFocus(Ref<HandlesText> field, Ref<Object> object) {
  if (field == m_focus) return;
  Ref<HandlesText> old = std::exchange(m_focus, field);
  m_focusObject = std::move(object);
  if (old) old->OnFocus(false);
  if (m_focus != field) return;  // a listener has given the focus to another field
  if (!field) return CloseKeyboard();
  if (Rect* rect = m_focusObject ? m_focusObject->rect() : nullptr) OpenKeyboard(rect->Corners()[0], rect->size());
  field->OnFocus(true);
}
