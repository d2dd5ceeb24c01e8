#pragma once
#include <vector>

#include "game/base/GameEvents.h"
#include "game/contracts/GameStates.h"

/// Collects the milestones of the present start-up. Each state machine has one.
class LoadingProgressReporter : public Owner {
 public:
  void OnStart(Signal<GameStateTag, GameStateTag>& stateChanged);
  /// Forgets all milestones, and doesn't collect any more. A restart calls this before the next state machine exists.
  void Stop();

  bool HasReached(LoadingMilestones milestone) const;
  /// The share of the milestones that have been reached, from 0 to 1.
  float GetLoadingProgress() const;
  /// The last milestone that has been reached.
  LoadingMilestones GetMilestone() const;

 private:
  void OnMilestone(LoadingMilestones milestone);
  Signal<GameStateTag, GameStateTag>* m_stateChanged = nullptr;  // belongs to the state machine that owns this
  std::vector<LoadingMilestones> m_milestones;                   // in the order in which they were reached
};
