#pragma once
// Reading texts that the backend keeps for a player: whatever can't be read costs only itself, and a line in the log.
#include "engine/base/Log.h"
#include "game/contracts/OnlineData.h"
#include "game/records/TextCodec.h"
#include "game/records/monsters/MonsterTeamData.h"

/// Plain or compressed JSON; null for an empty text and, with a line in the log, for anything else.
Json ReadStoredJson(std::string_view what, std::string_view text);

/// Takes what fits; nothing of a text that can't be read at all.
template <class T> void ReadStored(std::string_view what, std::string_view text, T& out) {
  Findings wrong = ReadJson(ReadStoredJson(what, text), out);
  if (!wrong.Empty()) LogWarning("{}: {}", what, wrong.Text());
}

/// Without the items that don't fit.
template <class T> std::vector<T> ReadStoredList(std::string_view what, std::string_view text) {
  std::vector<T> list;
  Json json = ReadStoredJson(what, text);
  if (!json.IsList() && !json.IsNull()) LogWarning("{}: expected a list, found {}", what, json.KindName());
  for (const Json& item : json.items()) {
    T value{};
    Findings wrong = ReadJson(item, value);
    if (item.IsNull()) wrong.Add("nothing in place of an item");
    if (wrong.Empty())
      list.push_back(std::move(value));
    else
      LogWarning("{}: {}", what, wrong.Text());
  }
  return list;
}

/// Each in its place: one that can't be read is an empty team.
std::vector<std::shared_ptr<MonsterTeamData>> ReadStoredTeams(std::string_view text);

/// One of the two sets of records. What isn't known isn't none: without the set, or where a record can't be read, what was there
/// stays.
class PlayerRecords {
 public:
  explicit PlayerRecords(const std::optional<UserDataRecords>& records) : m_records(records) {}

  /// None when it is missing or unreadable.
  const UserDataRecord* Find(const char* key) const;
  /// Whether the backend has told about that record: its value, or that there is none.
  bool Tells(const char* key) const;
  void ReadText(const char* key, std::string& out) const;
  /// A text that is no such number is logged and gives `otherwise`.
  template <class T> void ReadNumber(const char* key, T& out, T otherwise) const {
    const UserDataRecord* record = Find(key);
    if (!record) return;
    std::optional<T> number = ParseNumber<T>(record->Value);
    if (!number) LogWarning("Player data {}: \"{}\" is no such number", key, record->Value);
    out = number.value_or(otherwise);
  }
  void ReadDate(const char* key, DateTime& out) const;
  template <class T> std::vector<T> ReadList(const char* key) const {
    const UserDataRecord* record = Find(key);
    return record ? ReadStoredList<T>(key, record->Value) : std::vector<T>();
  }

 private:
  const std::optional<UserDataRecords>& m_records;
};
