#pragma once
#include "engine/objects/Component.h"

class Animator;

/// What a state of a machine does besides playing its clip. When the state is entered for the first time, the hook is added to
/// the Animator's object. It stays there until the Animator gets another machine.
class StateHook : public Component {
 protected:
  friend class MachineRun;
  /// Called when the state begins, after the old state's OnExit.
  virtual void OnEnter(Animator&) {}
  /// Called in each later frame.
  virtual void OnFrame(Animator&) {}
  /// Called when another state begins, but not when the Animator gets another machine.
  virtual void OnExit(Animator&) {}
  COMPONENT(StateHook, Component)
};
