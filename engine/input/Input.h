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

/// The first finger or the mouse, as of this frame's input phase.
struct PointerState {
  bool pressed = false;   // in this frame
  bool released = false;  // in this frame
  Vec2 position{0, 0};
  int touches = 0;  // fingers on the screen; a mouse button counts as one
};

struct KeyState {
  bool held = false;
  bool pressed = false;  // in this frame
};

/// Fingers, mouse and keys, from the system and from scripts through one queue. There is one at a time, made beside the
/// World; it delivers in the frame's input phase.
class Input : public Owner {
 public:
  explicit Input(World& world);
  ~Input() override;

  // What happens to the device. A press and its release never share a frame: the release waits for the next.
  void Press(Vec2 point, int finger = 0);
  void Move(Vec2 point, int finger = 0);
  void Release(Vec2 point, int finger = 0);
  void Wheel(Vec2 point, Vec2 steps);
  void KeyDown(const KeyEvent& event);
  void KeyUp(KeyCode key);
  void Type(std::string text);
  void Compose(std::string text);
  /// Everything has been delivered.
  bool IsIdle() const { return m_queue.empty(); }

  /// How far a finger may tremble before its press becomes a drag, in pixels.
  float dragDistance = 10;
  /// Off: only the first finger counts.
  bool multiTouch = true;
  /// Gives the objects below a point, topmost first. The canvases set it.
  std::function<std::vector<Object*>(Vec2)> findHits;

  const PointerState& pointer() const { return m_pointer; }
  KeyState key(KeyCode key) const;
  const Ref<HandlesText>& focus() const { return m_focus; }
  /// The field that gets the keys from now on, or none. The old one is told first.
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
  /// A finger that is down.
  struct Touch {
    PointerEvent event;
    Ref<Object> press, click, drag;  // who handles what, decided when it went down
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
/// Silent while a text field has the focus.
inline KeyState Keys(KeyCode key) { return TheInput().key(key); }

/// All objects below a point of the screen, topmost first.
std::vector<Object*> Hits(Vec2 point);
/// Hands an event on, to the nearest object at or above this one that handles its kind. False when none does.
bool Forward(const PointerEvent& event, Object& object);
/// A click as if the pointer had met the object.
bool Click(Object& object);
