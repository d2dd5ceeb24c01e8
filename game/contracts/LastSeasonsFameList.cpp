#include "game/contracts/LastSeasonsFameList.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Log.h"

void LastSeasonsFameList::Deserialize(std::string_view json) {
  std::vector<Entry> list;
  Findings wrong = ReadJson(json, list);
  if (wrong.Empty())
    m_list = std::move(list);
  else
    LogError("Error deserializing LastSeasonsfameList: {}", wrong.Text());
}

std::string LastSeasonsFameList::Serialize() const { return WriteJson(m_list).Text(); }

void LastSeasonsFameList::AddEntry(int currentSeasonId, int currentFame) {
  auto known = std::ranges::find(m_list, currentSeasonId, &Entry::seasonId);
  if (known != m_list.end()) {
    known->fame = currentFame;
    return;
  }
  m_list.push_back({currentSeasonId, currentFame});
  std::ranges::stable_sort(m_list, std::greater(), &Entry::seasonId);
  if (m_list.size() > maxCount) m_list.resize(maxCount);
}

int LastSeasonsFameList::GetFameForSeason(int seasonId) const {
  auto known = std::ranges::find(m_list, seasonId, &Entry::seasonId);
  return known == m_list.end() ? 0 : known->fame;
}
