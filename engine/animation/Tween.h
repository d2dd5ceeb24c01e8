#pragma once
#include <functional>
#include <memory>

#include "engine/base/Ease.h"
#include "engine/base/Task.h"
#include "engine/objects/Object.h"

struct TweenState;

/// Moves a number from one value to another, beginning in the next frame. It ends with its owner. It goes on if nobody keeps this
/// object.
///
///   Tween(panel, 0, 1, 0.3f, [=](float t) { bar->SetFillAmount(t); }).SetEase(Ease::OutQuad).Then([=] { Close(); });
class Tween {
 public:
  using Step = std::function<void(float value)>;
  /// Refers to no tween.
  Tween() = default;
  Tween(Owner& owner, float from, float to, float seconds, Step step);

  Tween& SetEase(Ease ease);
  /// Lets it run so many times, or without end if the number is negative. `each` is called after every time.
  Tween& Repeat(int passes, std::function<void()> each = {});
  /// Lets every second run lead back. Without Repeat() it goes there and back once.
  Tween& ThereAndBack();
  /// Calls this at the end.
  Tween& Then(std::function<void()> done);

  /// Makes it faster or slower, also while it runs.
  void SetDuration(float seconds);
  /// Stops it where it is, without calling anything.
  void Cancel();
  bool Running() const;
  /// Waits until its end. Throws Ended if it is cancelled, or if its owner ends.
  Task<> Finished() const;

 private:
  std::shared_ptr<TweenState> m_state;
};

// These move an object from where it is when the movement begins. The object is their owner.
/// To a place beside its parent.
Tween MoveLocalTo(Object& object, Vec3 place, float seconds);
/// Only along one axis, beside its parent. 0 is x.
Tween MoveAxisTo(Object& object, int axis, float place, float seconds);
Tween ScaleTo(Object& object, Vec3 scale, float seconds);
/// To a rotation beside its parent's, by the shorter way.
Tween TurnTo(Object& object, Quat turn, float seconds);

class CanvasGroup;
Tween FadeTo(CanvasGroup& group, float alpha, float seconds);
class Graphic;
/// Changes the opacity of its own colour.
Tween FadeTo(Graphic& graphic, float alpha, float seconds);

/// Cancels the tweens of this object, of its components and of all below.
void CancelTweens(Object& tree);
/// Cancels the tweens of the scene's objects, but not of those that stay when the scene is replaced.
void CancelTweens(World& world);
