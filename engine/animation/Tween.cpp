#include "engine/animation/Tween.h"

#include "engine/animation/Motion.h"
#include "engine/animation/TweenState.h"
#include "engine/base/Time.h"
#include "engine/objects/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

float TweenState::ValueAt(float share) const {
  float way = Eased(ease, thereAndBack && pass % 2 ? 1 - share : share);
  return from + (to - from) * way;
}

void TweenState::End() {
  running = false;  // one of its functions may be running, so the list deletes them later
  finished.reset();
}

/// If the function throws, this is logged, and the tween goes on.
template <class... A> void TweenState::Call(const std::function<void(A...)>& function, A... arguments) const {
  try {
    if (function) function(arguments...);
  } catch (...) {
    ReportFailure(std::current_exception(), object ? "a tween of " + object->LogName() : "a tween");
  }
}

bool TweenState::FinishPass() {
  time = duration > 0 ? time - duration : 0;  // without a duration, one run is made each frame
  Call(step, ValueAt(1));
  if (!GoesOn()) return false;
  pass++;
  bool last = pass == passes;
  Call(each);
  if (!GoesOn() || !last) return GoesOn();
  std::function<void()> after = std::move(done);
  std::optional<Completion<>> completion = std::move(finished);
  End();
  Call(after);
  if (completion) completion->Set();
  return false;
}

void TweenState::Advance(float seconds) {
  if (startFrame == Time().frame) seconds = 0;  // this frame's time passed before the tween began
  time += seconds;
  while (time >= duration) {
    if (!FinishPass() || time <= 0) return;
  }
  Call(step, ValueAt(time / duration));
}

void TweenList::Run(float seconds) {
  size_t count = m_tweens.size();  // tweens that start meanwhile begin in the next frame
  for (size_t i = 0; i < count; i++) {
    std::shared_ptr<TweenState> tween = m_tweens[i];
    if (tween->GoesOn()) tween->Advance(seconds);
    if (!tween->owner.Live()) tween->End();
  }
  std::erase_if(m_tweens, [](auto& tween) {
    if (!tween->running) tween->step = nullptr, tween->each = tween->done = nullptr;  // they may refer to this tween
    return !tween->running;
  });
}

void TweenList::Cancel(const Object& tree) {
  for (size_t i = 0; i < m_tweens.size(); i++)
    for (const Object* object = m_tweens[i]->object.Get(); object; object = object->parent())
      if (object == &tree) {
        m_tweens[i]->End();
        break;
      }
}

Tween::Tween(Owner& owner, float from, float to, float seconds, Step step) : m_state(std::make_shared<TweenState>()) {
  m_state->owner = owner.key();
  if (auto* component = dynamic_cast<Component*>(&owner))
    m_state->object = component->object;
  else
    m_state->object = dynamic_cast<Object*>(&owner);
  m_state->from = from;
  m_state->to = to;
  m_state->duration = std::max(seconds, 0.f);
  m_state->step = std::move(step);
  m_state->startFrame = Time().frame;
  Motion::Get().tweens.Add(m_state);
}

Tween& Tween::SetEase(Ease ease) {
  if (m_state) m_state->ease = ease;
  return *this;
}
Tween& Tween::Repeat(int passes, std::function<void()> each) {
  if (!m_state) return *this;
  m_state->passes = passes;
  m_state->each = std::move(each);
  if (passes == 0) Cancel();
  return *this;
}
Tween& Tween::ThereAndBack() {
  if (!m_state) return *this;
  m_state->thereAndBack = true;
  if (m_state->passes == 1) m_state->passes = 2;
  return *this;
}
Tween& Tween::Then(std::function<void()> done) {
  if (Running()) m_state->done = std::move(done);
  return *this;
}

void Tween::SetDuration(float seconds) {
  if (!Running()) return;
  seconds = std::max(seconds, 0.f);
  if (m_state->duration > 0) m_state->time *= seconds / m_state->duration;
  m_state->duration = seconds;
}

void Tween::Cancel() {
  if (m_state) m_state->End();
}

bool Tween::Running() const { return m_state && m_state->GoesOn(); }

Task<> Tween::Finished() const {
  if (!m_state) return {};
  if (!m_state->running) return m_state->pass > 0 && m_state->pass == m_state->passes ? DoneTask() : Task<>();
  if (!m_state->finished) m_state->finished.emplace();
  return m_state->finished->task();
}

namespace {
/// Makes a tween from 0 to 1. The first value is read in its first step.
template <class T, class O, class Read, class Write> Tween MoveFromHere(O& moved, float seconds, Read read, Write write) {
  return Tween(moved, 0, 1, seconds, [&moved, read, write, from = std::optional<T>()](float share) mutable {
    if (!from) from = read(moved);
    write(moved, *from, share);
  });
}
}  // namespace

Tween MoveLocalTo(Object& object, Vec3 place, float seconds) {
  return MoveFromHere<Vec3>(
      object, seconds, [](Object& o) { return o.transform.localPosition(); },
      [place](Object& o, Vec3 from, float share) { o.transform.SetLocalPosition(from + (place - from) * share); });
}
Tween MoveAxisTo(Object& object, int axis, float place, float seconds) {
  return MoveFromHere<float>(
      object, seconds, [axis](Object& o) { return o.transform.localPosition()[axis]; },
      [axis, place](Object& o, float from, float share) {
        Vec3 position = o.transform.localPosition();
        position[axis] = from + (place - from) * share;
        o.transform.SetLocalPosition(position);
      });
}
Tween ScaleTo(Object& object, Vec3 scale, float seconds) {
  return MoveFromHere<Vec3>(
      object, seconds, [](Object& o) { return o.transform.localScale(); },
      [scale](Object& o, Vec3 from, float share) { o.transform.SetLocalScale(from + (scale - from) * share); });
}
Tween TurnTo(Object& object, Quat turn, float seconds) {
  return MoveFromHere<Quat>(
      object, seconds, [](Object& o) { return o.transform.localRotation(); },
      [turn](Object& o, Quat from, float share) { o.transform.SetLocalRotation(glm::slerp(from, turn, share)); });
}

Tween FadeTo(CanvasGroup& group, float alpha, float seconds) {
  return MoveFromHere<float>(
      group, seconds, [](CanvasGroup& g) { return g.alpha(); },
      [alpha](CanvasGroup& g, float from, float share) { g.SetAlpha(from + (alpha - from) * share); });
}
Tween FadeTo(Graphic& graphic, float alpha, float seconds) {
  return MoveFromHere<float>(
      graphic, seconds, [](Graphic& g) { return g.color().a; },
      [alpha](Graphic& g, float from, float share) {
        Colour colour = g.color();
        colour.a = from + (alpha - from) * share;
        g.SetColor(colour);
      });
}

void CancelTweens(Object& tree) { Motion::Get().tweens.Cancel(tree); }
void CancelTweens(World& world) {
  for (Object* root : world.SceneRoots()) CancelTweens(*root);
}
