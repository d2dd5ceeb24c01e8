#pragma once
#include <memory>
#include <optional>

#include "engine/animation/Machine.h"
#include "engine/animation/Moving.h"
#include "engine/animation/Pose.h"
#include "engine/base/Threads.h"

class MachineRun;

/// Runs a machine, or without one shows its clips as states of their own. What is asked for happens in its next step,
/// never inside the call. An object that was switched off begins at the first state again; parameters keep their values.
class Animator : public Moving {
 public:
  struct Now {
    std::string state;
    float share = 0;  // of its clip; 1 at the end, and above for a loop's later passes
  };
  /// Take the place of the machine's clips of the same names.
  std::vector<Asset<Clip>> clips;
  float speed = 1;

  ~Animator() override;

  const Asset<Machine>& machine() const { return m_machine; }
  /// Also from inside a hook or a call: the old machine does nothing more, and its hooks end without OnExit. The new
  /// one starts in the next step, also if it is the same again.
  void SetMachine(Asset<Machine> machine);

  bool HasState(std::string_view state, int layer = 0);
  void Play(std::string_view state, int layer = 0, float fromShare = 0);
  /// Done when the state has been played to its end, when another one takes over, or when this is off. On the first layer.
  Task<> PlayToEnd(std::string state);
  /// Yes is 1.
  void Set(std::string_view parameter, float value);
  float Get(std::string_view parameter);

  Now State(int layer = 0) const;
  /// The length of the transition under way, 0 when there is none.
  float Blending(int layer = 0) const;
  /// To the beginning of the present state, for the next step.
  void Rewind();
  void Step(float seconds) override;

 protected:
  Turn turn() const override { return Turn::Machines; }
  void OnDisable() override;
  void OnDestroy() override;

 private:
  struct Awaited {
    Completion<> end;
    int visit = -1;  // once it has begun
  };
  /// None without a machine and clips.
  MachineRun* Run();
  void LookForEnd();
  void FinishAwaited();
  void Play(int layer, int state, float fromShare);

  Asset<Machine> m_machine;
  std::shared_ptr<MachineRun> m_run;
  std::optional<Pose> m_pose;  // of the machine before, which knew what everything was before it moved
  std::optional<Awaited> m_awaited;
  COMPONENT(Animator, Moving, FIELDS(clips, speed) NAMED(m_machine, "machine"))
};
