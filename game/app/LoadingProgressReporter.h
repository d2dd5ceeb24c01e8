#pragma once
#include <vector>

#include "game/base/GameEvents.h"
#include "game/contracts/GameStates.h"

/// Collects the milestones of the present start-up chain. One for each state machine.
class LoadingProgressReporter : public Owner {
 public:
  void OnStart(Signal<GameStateTag, GameStateTag>& stateChanged);
  /// Back to 0, and stops listening; a restart asks for it before the next machine has a reporter of its own.
  void Stop();

  bool HasReached(LoadingMilestones milestone) const;
  /// The share of all milestones, 0 to 1.
  float GetLoadingProgress() const;
  /// The last one reached.
  LoadingMilestones GetMilestone() const;

 private:
  void OnMilestone(LoadingMilestones milestone);
  Signal<GameStateTag, GameStateTag>* m_stateChanged = nullptr;  // of the machine that owns this
  std::vector<LoadingMilestones> m_milestones;                   // in the order in which they were reached
};
