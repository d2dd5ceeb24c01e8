#include "game/ui/profile/RateUsPopup/RateUsCriteria.h"

#include <functional>
#include <limits>
#include <map>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/contracts/AnalyticsEvents.h"
#include "game/ui/profile/RateUsPopup/RateUsManager.h"

namespace {
struct CriteriaArgs {
  int N = 0;
  DESCRIBE(CriteriaArgs, Nothing, FIELDS(N))
};

int NeededFrom(const Json& args, const char* name) {
  CriteriaArgs read;
  if (args.IsObject() && ReadJson(args, read).Empty()) return read.N;
  LogWarning("[{}] - error deserializing args", name);
  return std::numeric_limits<int>::max();
}
}  // namespace

ShowRateUsPopupCriteria::ShowRateUsPopupCriteria(RateUsManager& manager, const char* name, const char* counter, const Json& args)
    : m_rateUsManager(manager), m_name(name), m_counter(counter), m_needed(NeededFrom(args, name)) {}

bool ShowRateUsPopupCriteria::Counts(const char* event) const {
  if (m_rateUsManager.IsInTheTutorial()) return false;
  LogInfo("[{}] - Received {} event", m_name, event);
  return true;
}
int ShowRateUsPopupCriteria::Count() const { return m_rateUsManager.Flag(m_counter); }

void ShowRateUsPopupCriteria::SetCount(int count) {
  m_rateUsManager.SetFlag(m_counter, count);
  if (count < m_needed) return;
  LogInfo("[{}] - completed!", m_name);
  m_rateUsManager.SetShouldShowRateUsPopUp();
}

N_Matches_Won_InARow_After_Tutorial::N_Matches_Won_InARow_After_Tutorial(RateUsManager& manager, const Json& args)
    : ShowRateUsPopupCriteria(manager, "N_Matches_Won_InARow_After_Tutorial", "matchesWonInARow", args) {
  AnalyticsEvents().BattleFinished.Connect(this, [this](bool won) {
    if (Counts("BattleFinished")) SetCount(won ? Count() + 1 : 0);
  });
}

N_KO_Chests_Opened::N_KO_Chests_Opened(RateUsManager& manager, const Json& args)
    : ShowRateUsPopupCriteria(manager, "N_KO_Chests_Opened", "koChestsOpened", args) {
  AnalyticsEvents().ChestOpened.Connect(this, [this](const std::string& type) {
    if (Counts("ChestOpened")) SetCount(Count() + (Iequals(type, "Daily") ? 1 : 0));
  });
}

N_Egg_After_Tutorial::N_Egg_After_Tutorial(RateUsManager& manager, const Json& args)
    : ShowRateUsPopupCriteria(manager, "N_Egg_After_Tutorial", "eggsOpened", args) {
  AnalyticsEvents().EggOpened.Connect(this, [this] {
    if (Counts("EggOpened")) SetCount(Count() + 1);
  });
}

namespace {
template <class C> Owned<ShowRateUsPopupCriteria> Create(RateUsManager& manager, const Json& args) {
  return Make<C>(manager, args);
}
}  // namespace

Owned<ShowRateUsPopupCriteria> CreateCriteria(const std::string& criteriaName, RateUsManager& manager, const Json& args) {
  static const std::map<std::string, Owned<ShowRateUsPopupCriteria> (*)(RateUsManager&, const Json&)> known{
      {"Vornhelm.Managers.N_Matches_Won_InARow_After_Tutorial", Create<N_Matches_Won_InARow_After_Tutorial>},
      {"Vornhelm.Managers.N_KO_Chests_Opened", Create<N_KO_Chests_Opened>},
      {"Vornhelm.Managers.N_Egg_After_Tutorial", Create<N_Egg_After_Tutorial>}};
  auto found = known.find(criteriaName);
  return found == known.end() ? Owned<ShowRateUsPopupCriteria>() : found->second(manager, args);
}
