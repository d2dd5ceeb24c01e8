#pragma once
#include "game/records/tables/TitleData.h"

/// The title data of the last run, kept on this device: with "Manifest", which tells the version of each value held.
struct TitleDataCache {
  /// Nothing, with a warning in the log, when it is missing, damaged, or another title's.
  static TitleData Read(const std::string& titleId);
  /// A failure is only logged: the next start asks the backend again.
  static void Write(const std::string& titleId, const TitleData& data);
  static void Delete();
};

/// The manifest of what is held after an answer: for each key of the backend's the version of the value really there.
std::vector<ManifestEntry> ManifestOfHeld(const std::vector<ManifestEntry>& before, const std::vector<ManifestEntry>& remote,
                                          const TitleData& answered);
