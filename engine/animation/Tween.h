#pragma once
#include <functional>
#include <memory>

#include "engine/base/Ease.h"
#include "engine/base/Task.h"
#include "engine/objects/Object.h"

struct TweenState;

/// A value that moves from one number to another in game time, in the tween phase of each frame; never inside the call
/// that starts it. Ends with its owner. The object is only a handle: what it started goes on without it.
///
///   Tween(panel, 0, 1, 0.3f, [=](float t) { bar->SetFillAmount(t); }).SetEase(Ease::OutQuad).Then([=] { Close(); });
class Tween {
 public:
  using Step = std::function<void(float value)>;
  /// The handle of no tween.
  Tween() = default;
  Tween(Owner& owner, float from, float to, float seconds, Step step);

  Tween& SetEase(Ease ease);
  /// Before it begins; nothing is called meanwhile.
  Tween& Delay(float seconds);
  /// So many passes, without end below 0; `each` is called after every one, however long a frame is.
  Tween& Repeat(int passes, std::function<void()> each = {});
  /// Every second pass leads back. Unless Repeat says otherwise it goes there and back once.
  Tween& ThereAndBack();
  /// After the last pass.
  Tween& Then(std::function<void()> done);

  /// Also on the way: it keeps the share that it has done.
  void SetDuration(float seconds);
  /// Stops where it is; nothing more is called.
  void Cancel();
  bool Running() const;
  /// Done after the last pass; fails with Ended when it is cancelled or its owner ends.
  Task<> Finished() const;

 private:
  std::shared_ptr<TweenState> m_state;
};

// Each starts from where the object is when the movement begins, and belongs to the object.
/// In the world.
Tween MoveTo(Object& object, Vec3 place, float seconds);
/// To its parent.
Tween MoveLocalTo(Object& object, Vec3 place, float seconds);
/// One axis alone, to its parent: 0 is x.
Tween MoveAxisTo(Object& object, int axis, float place, float seconds);
Tween ScaleTo(Object& object, Vec3 scale, float seconds);
/// To its parent, the short way round.
Tween TurnTo(Object& object, Quat turn, float seconds);

class CanvasGroup;
Tween FadeTo(CanvasGroup& group, float alpha, float seconds);
class Graphic;
/// The opacity of its own colour.
Tween FadeTo(Graphic& graphic, float alpha, float seconds);

/// Cancels the tweens of this object, of its components and of all below.
void CancelTweens(Object& tree);
/// Those of the scene's objects; surviving ones go on.
void CancelTweens(World& world);
