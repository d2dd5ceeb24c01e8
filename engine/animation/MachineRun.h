#pragma once
#include <memory>
#include <optional>

#include "engine/animation/Machine.h"
#include "engine/animation/Pose.h"
#include "engine/animation/StateHook.h"

/// A machine that an Animator plays. A hook or a call may give the Animator another one at any time: then this one does nothing
/// more.
class MachineRun : public std::enable_shared_from_this<MachineRun> {
 public:
  struct Layer {
    int state = -1;  // −1 before the first step
    int visits = 0;
    int asked = -1;  // the state that the next step shall enter
    ClipClock clock;
    float blendLength = 0;  // seconds that the present transition takes; 0 if there is none

   private:
    friend class MachineRun;
    Asset<Clip> clip;
    std::vector<int> slots;  // for each track of the clip its slot in the Pose
    float blendTime = 0;
    std::vector<Vec4> from;                          // the values when the transition began
    std::vector<bool> moved;                         // which of them this layer had moved until then
    std::vector<std::vector<Ref<StateHook>>> hooks;  // the hooks of each state
    float askedFrom = 0;
    bool entered = false;  // whether this step has entered a state
  };

  /// `pose` may come from the machine before, as it knows how everything was before anything moved.
  MachineRun(Animator& animator, Asset<Machine> machine, Pose pose);

  void Step(float seconds);
  /// Lets a layer enter a state in the next step, at this share of its clip.
  void Ask(int layer, int state, float from);
  /// Lets each layer begin at its first state in the next step. The hooks of the present state get no OnExit. If a hook calls
  /// this, the present step ends there.
  void Restart();
  /// Stops everything, and ends the hooks without an OnExit.
  void Drop();

  const Machine& machine() const { return *m_machine; }
  const Layer& layer(int index) const { return m_layers[size_t(index)]; }
  const Pose& pose() const { return m_pose; }
  std::vector<float> parameters;

 private:
  // Each of these may call a hook that stops or restarts this machine. Then m_goesOn is false.
  void Advance(size_t layer, float seconds);
  void MakeCalls();
  void FollowWay(size_t layer);
  void Change(size_t layer, int state, float from, float blend);
  void RunHooks(size_t layer, void (StateHook::*hook)(Animator&));

  void AddHooks(size_t layer);
  void BeginBlend(size_t layer, float seconds);
  bool IsOpen(const MachineWay& way, const Layer& layer) const;
  /// Whether nothing moves until somebody changes something. Then others may move the same members.
  bool IsStill() const;
  void Show();
  /// The values that come of the first `layers` layers.
  void Mix(size_t layers, std::vector<Vec4>& values) const;
  const MachineState& StateOf(size_t layer) const { return m_machine->layers[layer].states[size_t(m_layers[layer].state)]; }

  Animator& m_animator;
  Asset<Machine> m_machine;
  Pose m_pose;
  std::vector<Layer> m_layers;
  std::vector<Vec4> m_values;
  std::vector<ClipCall> m_calls;  // the calls that are due in this step
  bool m_stepping = false;
  bool m_still = false;  // nothing moves, and the last values have been set
  bool m_dropped = false;
  bool m_goesOn = false;  // false if the present step must end at once
};
