#pragma once
#include <deque>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <variant>
#include <vector>

#include "engine/input/Keys.h"
#include "engine/input/PointerEvent.h"

class World;

/// What the first finger or the mouse does in this frame.
struct PointerState {
  bool pressed = false;   // it began in this frame
  bool released = false;  // it ended in this frame
  Vec2 position{0, 0};
  int touches = 0;  // the number of fingers on the screen; a pressed mouse button counts as one
};

struct KeyState {
  bool held = false;
  bool pressed = false;  // it began in this frame
};

/// Tells objects what people do with fingers, mouse and keyboard, once a frame. Scripts and tests use the same functions as the
/// system. There is one at a time, made after the World.
class Input : public Owner {
 public:
  explicit Input(World& world);
  ~Input() override;

  // Say here what happens to the device. If a press and its release come together, the release waits for the next frame.
  void Press(Vec2 point, int finger = 0);
  void Move(Vec2 point, int finger = 0);
  void Release(Vec2 point, int finger = 0);
  void Wheel(Vec2 point, Vec2 steps);
  void KeyDown(const KeyEvent& event);
  void KeyUp(KeyCode key);
  void Type(std::string text);
  void Compose(std::string text);
  /// Whether all events have been delivered.
  bool IsIdle() const { return m_queue.empty(); }

  /// If a finger moves further than this, in pixels, its press becomes a drag. Canvases sets it to suit the screen.
  float dragDistance = 10;
  /// If false, only the first finger counts.
  bool multiTouch = true;
  /// Finds the objects at a point, beginning with the uppermost. Canvases sets this.
  std::function<std::vector<Object*>(Vec2)> findHits;

  const PointerState& pointer() const { return m_pointer; }
  KeyState key(KeyCode key) const;
  const Ref<HandlesText>& focus() const { return m_focus; }
  /// Lets a field get all keys from now on, or nobody. The old field is told first.
  void SetFocus(Ref<HandlesText> field, Ref<Object> object = {});

 private:
  struct PointerAction {
    enum { Press, Move, Release, Wheel } kind;
    int finger;
    Vec2 point;
    Vec2 steps{0, 0};
  };
  struct KeyAction {
    KeyEvent event;
    bool down;
  };
  struct TextAction {
    std::string text;
    bool composing;
  };
  using Action = std::variant<PointerAction, KeyAction, TextAction>;
  /// A finger on the screen.
  struct Touch {
    PointerEvent event;
    Ref<Object> press, click, drag;  // who gets these events: this is decided when the press begins
  };

  void Deliver();
  void Apply(const PointerAction& action);
  void Apply(const KeyAction& action);
  void Apply(const TextAction& action);
  void Begin(const PointerAction& action);
  void Follow(Touch& touch, Vec2 point);
  void Finish(Touch touch);

  std::deque<Action> m_queue;
  std::map<int, Touch> m_touches;
  std::set<int> m_justPressed;
  PointerState m_pointer;
  std::set<KeyCode> m_held;
  std::set<KeyCode> m_pressed;
  Ref<HandlesText> m_focus;
  Ref<Object> m_focusObject;
};

/// The running input.
Input& TheInput();
inline const PointerState& Pointer() { return TheInput().pointer(); }
/// The state of a key. While somebody writes in a field, no key seems to be pressed.
inline KeyState Keys(KeyCode key) { return TheInput().key(key); }

/// The objects at a point of the screen, beginning with the uppermost.
std::vector<Object*> Hits(Vec2 point);
/// Gives an event to this object or the nearest above that handles its kind. False if there is none.
bool Forward(const PointerEvent& event, Object& object);
/// Clicks on an object, as a pointer would.
bool Click(Object& object);
