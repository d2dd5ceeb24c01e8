#pragma once
#include <map>
#include <string>

#include "engine/base/Owner.h"

/// The newest version of each trainer shop's offer, from the title data. A cached offer with another version is outdated.
struct ShopsVersions : Owner {
  std::map<std::string, int> versions;  // by the shop's name
};
