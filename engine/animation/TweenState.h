#pragma once
#include <optional>
#include <vector>

#include "engine/animation/Tween.h"
#include "engine/base/Threads.h"

/// A tween that is running.
struct TweenState {
  Key owner;
  Ref<Object> object;  // the owner, or the object of a component that is the owner; may be null
  float from = 0, to = 0, duration = 0;
  Tween::Step step;
  std::function<void()> each, done;
  Ease ease = Ease::Linear;
  float time = 0;  // seconds since this run began
  int pass = 0;
  int passes = 1;  // negative: without end
  bool thereAndBack = false;
  bool running = true;
  uint64_t startFrame = 0;
  std::optional<Completion<>> finished;  // only if anybody waits for the end

  bool GoesOn() const { return running && owner.Live(); }
  void Advance(float seconds);
  void End();

 private:
  template <class... A> void Call(const std::function<void(A...)>& function, A... arguments) const;
  /// False when the tween is over.
  bool FinishPass();
  float ValueAt(float share) const;
};

/// All tweens of a world.
class TweenList {
 public:
  void Add(std::shared_ptr<TweenState> tween) { m_tweens.push_back(std::move(tween)); }
  void Run(float seconds);
  void Cancel(const Object& tree);

 private:
  std::vector<std::shared_ptr<TweenState>> m_tweens;  // in the order in which they were started
};
