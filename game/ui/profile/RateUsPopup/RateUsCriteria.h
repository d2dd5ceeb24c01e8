#pragma once
#include <string>

#include "engine/base/Json.h"
#include "engine/base/Owner.h"

class RateUsManager;

/// Counts something good that happens to the player after the tutorial: enough of it earns the question.
class ShowRateUsPopupCriteria : public Owner {
 public:
  /// `args` hold N; what can't be read is never enough.
  ShowRateUsPopupCriteria(RateUsManager& manager, const char* name, const char* counter, const Json& args);

 protected:
  /// Whether that event of the hub does.
  bool Counts(const char* event) const;
  int Count() const;
  void SetCount(int count);

 private:
  RateUsManager& m_rateUsManager;  // which owns it
  const char* m_name;              // for the log
  const char* m_counter;
  int m_needed;
};

class N_Matches_Won_InARow_After_Tutorial : public ShowRateUsPopupCriteria {
 public:
  N_Matches_Won_InARow_After_Tutorial(RateUsManager& manager, const Json& args);
};

/// Chests for knock-outs.
class N_KO_Chests_Opened : public ShowRateUsPopupCriteria {
 public:
  N_KO_Chests_Opened(RateUsManager& manager, const Json& args);
};

class N_Egg_After_Tutorial : public ShowRateUsPopupCriteria {
 public:
  N_Egg_After_Tutorial(RateUsManager& manager, const Json& args);
};

/// One of these three, by its full name; none for any other.
Owned<ShowRateUsPopupCriteria> CreateCriteria(const std::string& criteriaName, RateUsManager& manager, const Json& args);
