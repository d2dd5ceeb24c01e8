#pragma once
#include <string>

#include "engine/base/Task.h"

/// Takes a player's report. What was written stays until it has arrived.
class IProblemReports {
 public:
  virtual ~IProblemReports() = default;
  virtual Task<bool> Submit(std::string summary, std::string description, bool withPicture) = 0;
};
