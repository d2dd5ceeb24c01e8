#pragma once
#include <string>

#include "engine/base/Json.h"
#include "engine/base/Owner.h"

class RateUsManager;

/// Counts a good event after the tutorial. When it has happened often enough, the game may ask for a rating.
class ShowRateUsPopupCriteria : public Owner {
 public:
  /// `args` contains the number N. If it can't be read, the criterion is never met.
  ShowRateUsPopupCriteria(RateUsManager& manager, const char* name, const char* counter, const Json& args);

 protected:
  /// Whether the event counts for this criterion.
  bool Counts(const char* event) const;
  int Count() const;
  void SetCount(int count);

 private:
  RateUsManager& m_rateUsManager;  // owns this
  const char* m_name;              // for the log
  const char* m_counter;
  int m_needed;
};

class N_Matches_Won_InARow_After_Tutorial : public ShowRateUsPopupCriteria {
 public:
  N_Matches_Won_InARow_After_Tutorial(RateUsManager& manager, const Json& args);
};

/// Counts opened chests that the player got for knock-outs.
class N_KO_Chests_Opened : public ShowRateUsPopupCriteria {
 public:
  N_KO_Chests_Opened(RateUsManager& manager, const Json& args);
};

class N_Egg_After_Tutorial : public ShowRateUsPopupCriteria {
 public:
  N_Egg_After_Tutorial(RateUsManager& manager, const Json& args);
};

/// Creates one of these three classes by its name. Empty for any other name.
Owned<ShowRateUsPopupCriteria> CreateCriteria(const std::string& criteriaName, RateUsManager& manager, const Json& args);
