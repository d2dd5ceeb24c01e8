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

int NeededFrom(const Json& args, const char* counter) {
  CriteriaArgs read;
  if (args.IsObject() && ReadJson(args, read).Empty()) return read.N;
  LogWarning("[{}] - error deserializing args", counter);
  return std::numeric_limits<int>::max();
}
}  // namespace

ShowRateUsPopupCriteria::ShowRateUsPopupCriteria(RateUsManager& manager, const char* counter, const Json& args)
    : m_rateUsManager(manager), m_counter(counter), m_needed(NeededFrom(args, counter)) {}

bool ShowRateUsPopupCriteria::Counts() const { return !m_rateUsManager.IsInTheTutorial(); }
int ShowRateUsPopupCriteria::Count() const { return m_rateUsManager.Flag(m_counter); }

void ShowRateUsPopupCriteria::SetCount(int count) {
  m_rateUsManager.SetFlag(m_counter, count);
  if (count < m_needed) return;
  LogInfo("[{}] - completed!", m_counter);
  m_rateUsManager.SetShouldShowRateUsPopUp();
}

N_Matches_Won_InARow_After_Tutorial::N_Matches_Won_InARow_After_Tutorial(RateUsManager& manager, const Json& args)
    : ShowRateUsPopupCriteria(manager, "matchesWonInARow", args) {
  AnalyticsEvents().BattleFinished.Connect(this, [this](bool won) {
    if (Counts()) SetCount(won ? Count() + 1 : 0);
  });
}

N_KO_Chests_Opened::N_KO_Chests_Opened(RateUsManager& manager, const Json& args)
    : ShowRateUsPopupCriteria(manager, "koChestsOpened", args) {
  AnalyticsEvents().ChestOpened.Connect(this, [this](const std::string& type) {
    if (Counts()) SetCount(Count() + (Iequals(type, "Daily") ? 1 : 0));
  });
}

N_Egg_After_Tutorial::N_Egg_After_Tutorial(RateUsManager& manager, const Json& args)
    : ShowRateUsPopupCriteria(manager, "eggsOpened", args) {
  AnalyticsEvents().EggOpened.Connect(this, [this] {
    if (Counts()) SetCount(Count() + 1);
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
