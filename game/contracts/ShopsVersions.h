#pragma once
#include <map>
#include <string>

#include "engine/base/Owner.h"

/// The newest version of each trainer shop's offer, as the title data says; a cached offer of another version is old.
struct ShopsVersions : Owner {
  std::map<std::string, int> versions;  // by the shop's name
};
