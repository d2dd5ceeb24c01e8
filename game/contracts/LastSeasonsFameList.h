#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Describe.h"

/// The fame that a player reached in past seasons, newest first.
class LastSeasonsFameList {
 public:
  struct Entry {
    int seasonId = 0;
    int fame = 0;
    DESCRIBE(Entry, Nothing, FIELDS(seasonId, fame))
  };

  /// A text that can't be read changes nothing, and gives a line in the log.
  void Deserialize(std::string_view json);
  std::string Serialize() const;
  void AddEntry(int currentSeasonId, int currentFame);
  /// 0 for a season that isn't kept.
  int GetFameForSeason(int seasonId) const;

 private:
  static constexpr size_t maxCount = 2;
  std::vector<Entry> m_list;
};
