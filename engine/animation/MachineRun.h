#pragma once
#include <memory>
#include <optional>

#include "engine/animation/Machine.h"
#include "engine/animation/Pose.h"
#include "engine/animation/StateHook.h"

/// A machine at work for one animator. Hooks and calls may replace it at any time: it then does nothing more.
class MachineRun : public std::enable_shared_from_this<MachineRun> {
 public:
  struct Layer {
    int state = -1;  // none before its first step
    int visits = 0;
    int asked = -1;  // for the next step
    ClipClock clock;
    float blendLength = 0;  // in seconds; 0 when no transition is under way

   private:
    friend class MachineRun;
    Asset<Clip> clip;
    std::vector<int> slots;  // of the clip's tracks
    float blendTime = 0;
    std::vector<Vec4> from;                          // what showed when the blend began
    std::vector<bool> moved;                         // by this layer, then
    std::vector<std::vector<Ref<StateHook>>> hooks;  // of each state
    float askedFrom = 0;
    bool entered = false;  // in this step
  };

  /// `pose` may come from an earlier machine, which knew what the members were before anything moved.
  MachineRun(Animator& animator, Asset<Machine> machine, Pose pose);

  void Step(float seconds);
  /// For the next step.
  void Ask(int layer, int state, float from);
  void Rewind();
  /// Every layer begins at its first state in the next step, without leaving the present one. Also from inside a step,
  /// which then does nothing more.
  void Restart();
  /// Ends its hooks. Nobody is called any more.
  void Drop();

  const Machine& machine() const { return *m_machine; }
  const Layer& layer(int index) const { return m_layers[size_t(index)]; }
  const Pose& pose() const { return m_pose; }
  std::vector<float> parameters;

 private:
  // Each may call what drops or restarts this machine; m_goesOn then says no.
  void Advance(size_t layer, float seconds);
  void MakeCalls();
  void FollowWay(size_t layer);
  void Change(size_t layer, int state, float from, float blend);
  void RunHooks(size_t layer, void (StateHook::*hook)(Animator&));

  void AddHooks(size_t layer);
  void BeginBlend(size_t layer, float seconds);
  bool IsOpen(const MachineWay& way, const Layer& layer) const;
  /// Nothing moves by itself until the next change; what was moved may be moved by others now.
  bool IsStill() const;
  void Show();
  /// What the first layers show together.
  void Mix(size_t layers, std::vector<Vec4>& values) const;
  const MachineState& StateOf(size_t layer) const { return m_machine->layers[layer].states[size_t(m_layers[layer].state)]; }

  Animator& m_animator;
  Asset<Machine> m_machine;
  Pose m_pose;
  std::vector<Layer> m_layers;
  std::vector<Vec4> m_values;
  std::vector<ClipCall> m_calls;  // that this step has passed
  bool m_stepping = false;
  bool m_still = false;  // everything that is to be seen has been shown
  bool m_dropped = false;
  bool m_goesOn = false;  // with this step
};
