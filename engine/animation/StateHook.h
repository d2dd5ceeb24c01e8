#pragma once
#include "engine/objects/Component.h"

class Animator;

/// What a state of a machine does beside showing its clip. It becomes a component beside the Animator when its state is
/// first entered, keeps its members between visits, and ends when the machine is taken away.
class StateHook : public Component {
 protected:
  friend class MachineRun;
  /// After the old state's OnExit.
  virtual void OnEnter(Animator&) {}
  /// In each later frame, also while the old state is still blended out.
  virtual void OnFrame(Animator&) {}
  /// Not when the machine is taken away.
  virtual void OnExit(Animator&) {}
  COMPONENT(StateHook, Component)
};
