#include "localworld/backend/LocalSeasons.h"

#include <algorithm>

#include "game/base/DataKeys.h"
#include "game/data/PlayerRecords.h"
#include "localworld/backend/LocalBackend.h"
#include "localworld/lessons/Lessons.h"

namespace {
constexpr const char* file = "season.json";
constexpr const char* titleKey = "SeasonsData";
constexpr const char *hallFile = "hall.json", *hallKey = "HallOfFame";
constexpr double seasonDays = 28;

const SeasonEndDef& RewardFor(const DefinitionTables& tables, int fame) {
  const SeasonEndDef* best = &tables.SeasonEndDefs.front();
  for (const SeasonEndDef& def : tables.SeasonEndDefs)
    if (def.minFame <= fame && def.minFame >= best->minFame) best = &def;
  return *best;
}

void AddMessage(LocalPlayer& player, const SeasonEndRewardMessage& message) {
  Json inbox = ReadStoredJson(MESSAGE_INBOX_KEY, player.data[MESSAGE_INBOX_KEY].Value);
  inbox.Add(WriteJson(PlayerInboxMessage{PlayerInboxMessageTypes::SEASON_END_REWARD, WriteJson(message)}));
  player.SetData(MESSAGE_INBOX_KEY, inbox.Text());
}

void Reward(LocalBackend& backend, LocalPlayer& player, int season, int position) {
  int fame = player.statistics[FAME_KEY];
  const SeasonEndDef& reward = RewardFor(*backend.title.tables, fame);
  if (!player.isBot) {
    ItemInstanceData chest = backend.Grant(player, "Chest_" + std::to_string(reward.rewardChestID));
    AddMessage(player, {chest.ItemInstanceId, fame, reward.convertedFame, position});
  }
  LastSeasonsFameList seasons;
  if (std::string known = player.ReadOnlyData(LAST_SEASONS_FAME_LIST); !known.empty()) seasons.Deserialize(known);
  seasons.AddEntry(season, fame);
  player.SetReadOnlyData(LAST_SEASONS_FAME_LIST, seasons.Serialize());
  player.statistics[FAME_KEY] = player.statistics[FAME_HIDDEN_KEY] = reward.convertedFame;
  backend.players.Save(player);
}
}  // namespace

LocalSeasons::LocalSeasons(LocalBackend& backend, Folder memory) : m_backend(backend), m_memory(std::move(memory)) {
  if (m_memory.Has(file)) {
    ReadJson(m_memory.Read(file), m_present).ThrowIfAny();
    m_backend.title.data[titleKey] = WriteJson(m_present).Text();
  } else {
    Begin(1);
  }
  if (m_memory.Has(hallFile)) m_backend.title.data[hallKey] = m_memory.Read(hallFile);
}

void LocalSeasons::Begin(int number) {
  m_present = {number, Clock().Now() + TimeSpan::Days(seasonDays)};
  m_memory.Write(file, WriteJson(m_present).Text(1));
  m_backend.title.data[titleKey] = WriteJson(m_present).Text();
}

void LocalSeasons::Update() {
  if (m_present.EndDate <= Clock().Now()) End();
}

/// Records the best players of the season that has ended, for everybody to see.
void LocalSeasons::KeepWinners(int season, std::span<const std::string> ranking) {
  std::vector<HallOfFameEntry> hall;
  if (m_memory.Has(hallFile)) ReadJson(m_memory.Read(hallFile), hall).ThrowIfAny();
  HallOfFameEntry& entry = hall.emplace_back(season);
  for (const std::string& id : ranking.first(std::min<size_t>(3, ranking.size()))) {
    LocalPlayer& winner = *m_backend.players.Find(id);
    entry.Winners.push_back({winner.displayName, id, winner.statistics[FAME_KEY], winner.avatarUrl});
  }
  m_backend.title.data[hallKey] = WriteJson(hall).Text();
  m_memory.Write(hallFile, m_backend.title.data[hallKey]);
}

void LocalSeasons::End() {
  std::vector<std::string> ranking;
  for (auto* some : {&m_backend.players.All(), &m_backend.players.Bots()})
    for (auto& [id, player] : *some) ranking.push_back(id);
  std::ranges::stable_sort(ranking, std::greater(),
                           [&](const std::string& id) { return m_backend.players.Find(id)->statistics[FAME_KEY]; });
  int ended = m_present.SeasonId;
  KeepWinners(ended, ranking);
  Begin(ended + 1);                                        // this comes first: if something fails below, nobody is rewarded twice
  for (size_t place = 0; place < ranking.size(); place++)  // in the tutorial there are no rewards for seasons
    if (LocalPlayer& player = *m_backend.players.Find(ranking[place]); !IsInTheTutorial(player))
      Reward(m_backend, player, ended, int(place) + 1);
}
