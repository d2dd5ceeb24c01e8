#include "game/app/LoadingProgressReporter.h"

#include <algorithm>

#include "engine/base/Log.h"

void LoadingProgressReporter::OnStart(Signal<GameStateTag, GameStateTag>& stateChanged) {
  m_stateChanged = &stateChanged;
  stateChanged.Connect(this, [this](GameStateTag, GameStateTag next) {
    if (next == GameStateTag::INIT) m_milestones.clear();
  });
  GameEvents().OnGameLoadingMilestoneEvent.Connect(this, [this](LoadingMilestones milestone) { OnMilestone(milestone); });
}

void LoadingProgressReporter::Stop() {
  m_milestones.clear();
  GameEvents().OnGameLoadingMilestoneEvent.Disconnect(this);
  if (m_stateChanged) m_stateChanged->Disconnect(this);
}

void LoadingProgressReporter::OnMilestone(LoadingMilestones milestone) {
  if (HasReached(milestone))
    LogError("[UILoadingBar] - already registered milestone ({}) is being notified again", NameOf(milestone));
  else
    m_milestones.push_back(milestone);
}

bool LoadingProgressReporter::HasReached(LoadingMilestones milestone) const {
  return std::ranges::count(m_milestones, milestone) > 0;
}

float LoadingProgressReporter::GetLoadingProgress() const {
  return float(m_milestones.size()) / float(std::size(EnumNames(static_cast<const LoadingMilestones*>(nullptr))));
}

LoadingMilestones LoadingProgressReporter::GetMilestone() const {
  return m_milestones.empty() ? LoadingMilestones::MENU_SCENE : m_milestones.back();
}
