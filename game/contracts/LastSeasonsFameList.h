#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Describe.h"

/// The fame that a player had at the end of past seasons, the newest first.
class LastSeasonsFameList {
 public:
  struct Entry {
    int seasonId = 0;
    int fame = 0;
    DESCRIBE(Entry, Nothing, FIELDS(seasonId, fame))
  };

  /// If the text can't be read, the log says so, and the list stays as it is.
  void Deserialize(std::string_view json);
  std::string Serialize() const;
  void AddEntry(int currentSeasonId, int currentFame);
  /// Gives 0 if the list doesn't have the season.
  int GetFameForSeason(int seasonId) const;

 private:
  static constexpr size_t maxCount = 2;
  std::vector<Entry> m_list;
};
