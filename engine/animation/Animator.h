#pragma once
#include <memory>
#include <optional>

#include "engine/animation/Machine.h"
#include "engine/animation/Moving.h"
#include "engine/animation/Pose.h"
#include "engine/base/Threads.h"

class MachineRun;

/// Plays the states of a machine. Without a machine each of its clips is a state. Play() and its like take effect in the next
/// frame. When its object is switched off and on, it begins at the first state again, but parameters keep their values.
class Animator : public Moving {
 public:
  struct Now {
    std::string state;
    float share = 0;  // how far its clip has come: 1 is the end, and 1.5 the middle of a loop's second pass
  };
  /// If the machine has clips with the same names, these are played instead.
  std::vector<Asset<Clip>> clips;
  float speed = 1;

  ~Animator() override;

  const Asset<Machine>& machine() const { return m_machine; }
  /// The old machine stops at once, and its hooks get no OnExit. The new one starts in the next frame, even if it is the same.
  /// Hooks may call this, too.
  void SetMachine(Asset<Machine> machine);

  bool HasState(std::string_view state, int layer = 0);
  void Play(std::string_view state, int layer = 0, float fromShare = 0);
  /// Plays a state of the first layer, and waits for its end. The wait also ends when another state takes over, or when this is
  /// switched off.
  Task<> PlayToEnd(std::string state);
  /// Sets a parameter of the machine. For a switch 1 means on.
  void Set(std::string_view parameter, float value);

  Now State(int layer = 0) const;
  /// How many seconds the present transition takes. 0 if there is none.
  float Blending(int layer = 0) const;
  void Step(float seconds) override;

 protected:
  Turn turn() const override { return Turn::Machines; }
  void OnDisable() override;
  void OnDestroy() override;

 private:
  struct Awaited {
    Completion<> end;
    int visit = -1;  // which visit of the state it is; −1 before it has begun
  };
  /// Null if there is neither a machine nor a clip.
  MachineRun* Run();
  void LookForEnd();
  void FinishAwaited();
  void Play(int layer, int state, float fromShare);

  Asset<Machine> m_machine;
  std::shared_ptr<MachineRun> m_run;
  std::optional<Pose> m_pose;  // remembers how everything was before the first machine moved it
  std::optional<Awaited> m_awaited;
  COMPONENT(Animator, Moving, FIELDS(clips, speed) NAMED(m_machine, "machine"))
};
