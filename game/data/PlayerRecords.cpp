#include "game/data/PlayerRecords.h"

Json ReadStoredJson(std::string_view what, std::string_view text) {
  if (text.empty()) return {};
  std::optional<std::string> plain = PlainText(text);
  ParsedJson parsed = plain ? ParseJson(*plain) : ParsedJson{{}, "the compressed text is damaged"};
  if (!parsed) LogWarning("{} can't be read: {}", what, parsed.failure);
  return std::move(parsed.json);
}

std::vector<std::shared_ptr<MonsterTeamData>> ReadStoredTeams(std::string_view text) {
  std::vector<std::shared_ptr<MonsterTeamData>> teams;
  ReadStored("Monster teams could not be parsed. Maybe the data layout doesn't match", text, teams);
  for (auto& team : teams)
    if (!team) team = std::make_shared<MonsterTeamData>();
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

void PlayerRecords::ReadDate(const char* key, DateTime& out) const {
  const UserDataRecord* record = Find(key);
  if (!record) return;
  std::optional<DateTime> date = DateTime::Parse(record->Value);
  if (!date) LogWarning("Player data {}: \"{}\" is no date", key, record->Value);
  out = date.value_or(DateTime::min);
}
