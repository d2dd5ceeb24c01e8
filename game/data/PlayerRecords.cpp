#include "game/data/PlayerRecords.h"

Json ReadStoredJson(std::string_view what, std::string_view text) {
  if (text.empty()) return {};
  std::optional<std::string> plain = PlainText(text);
  ParsedJson parsed = plain ? ParseJson(*plain) : ParsedJson{{}, "the compressed text is damaged"};
  if (!parsed) LogWarning("{} can't be read: {}", what, parsed.failure);
  return std::move(parsed.json);
}

std::vector<std::shared_ptr<MonsterTeamData>> ReadStoredTeams(std::string_view text) {
  std::vector<MonsterTeamData> stored;
  ReadStored("Monster teams could not be parsed. Maybe the data layout doesn't match", text, stored);
  std::vector<std::shared_ptr<MonsterTeamData>> teams;
  for (MonsterTeamData& team : stored) teams.push_back(std::make_shared<MonsterTeamData>(std::move(team)));
  return teams;
}

const UserDataRecord* PlayerRecords::Find(const char* key) const {
  if (!m_records) return nullptr;
  auto record = m_records->find(key);
  return record == m_records->end() || !record->second.isKnown ? nullptr : &record->second;
}

bool PlayerRecords::Tells(const char* key) const { return m_records && (!m_records->contains(key) || Find(key)); }

void PlayerRecords::ReadText(const char* key, std::string& out) const {
  if (const UserDataRecord* record = Find(key)) out = record->Value;
}

namespace {
template <class T> void SetIfReadable(const char* key, const std::string& text, std::optional<T> value, T& out) {
  if (value)
    out = *value;
  else
    LogWarning("Player data {}: \"{}\" can't be read", key, text);
}
}  // namespace

void PlayerRecords::ReadNumber(const char* key, int& out) const {
  if (const UserDataRecord* record = Find(key)) SetIfReadable(key, record->Value, ParseNumber<int>(record->Value), out);
}

void PlayerRecords::ReadDate(const char* key, DateTime& out) const {
  if (const UserDataRecord* record = Find(key)) SetIfReadable(key, record->Value, DateTime::Parse(record->Value), out);
}
