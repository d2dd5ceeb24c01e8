#pragma once
#include "game/records/tables/TitleData.h"

/// Stores the last title data on this device. Its "Manifest" has the version of each value.
struct TitleDataCache {
  /// Empty if the data is missing, damaged, or another title's. In the last two cases the log has a warning.
  static TitleData Read(const std::string& titleId);
  /// If this fails, only the log tells it, and the next start asks the backend again.
  static void Write(const std::string& titleId, const TitleData& data);
  static void Delete();
};

/// Gives the manifest of the values that are there after an answer. Values that the answer didn't contain keep their old
/// versions.
std::vector<ManifestEntry> ManifestOfHeld(const std::vector<ManifestEntry>& before, const std::vector<ManifestEntry>& remote,
                                          const TitleData& answered);
