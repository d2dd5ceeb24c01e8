#pragma once
// Reads texts that the backend stores for a player. If something can't be read, only this part is missing, and the log reports
// it.
#include "engine/base/Log.h"
#include "game/contracts/OnlineData.h"
#include "game/records/TextCodec.h"
#include "game/records/monsters/MonsterTeamData.h"

/// Reads plain or compressed JSON. An empty text gives null. So does one that can't be read, and the log reports it.
Json ReadStoredJson(std::string_view what, std::string_view text);

/// Reads the members that are valid. If the text isn't JSON, `out` doesn't change.
template <class T> void ReadStored(std::string_view what, std::string_view text, T& out) {
  Findings wrong = ReadJson(ReadStoredJson(what, text), out);
  if (!wrong.Empty()) LogWarning("{}: {}", what, wrong.Text());
}

/// Reads the items that are valid. If the text isn't a list, `out` doesn't change.
template <class T> void ReadStoredList(std::string_view what, std::string_view text, std::vector<T>& out) {
  Json json = ReadStoredJson(what, text);
  if (!json.IsList()) {
    if (!json.IsNull()) LogWarning("{}: expected a list, found {}", what, json.KindName());
    return;
  }
  out.clear();
  for (const Json& item : json.items()) {
    T value{};
    Findings wrong = ReadJson(item, value);
    if (item.IsNull()) wrong.Add("nothing in place of an item");
    if (wrong.Empty())
      out.push_back(std::move(value));
    else
      LogWarning("{}: {}", what, wrong.Text());
  }
}

/// A team that can't be read becomes an empty one, so that all others keep their places.
std::vector<std::shared_ptr<MonsterTeamData>> ReadStoredTeams(std::string_view text);

/// Records of one player at the backend. If a value is missing or can't be read, that doesn't mean that the player has nothing.
/// So the Read functions only change `out` if there is a valid value.
class PlayerRecords {
 public:
  explicit PlayerRecords(const std::optional<UserDataRecords>& records) : m_records(records) {}

  /// Null if the record is missing, or has no value.
  const UserDataRecord* Find(const char* key) const;
  /// Whether the backend has said what the record contains, or that it doesn't exist.
  bool Tells(const char* key) const;
  void ReadText(const char* key, std::string& out) const;
  void ReadNumber(const char* key, int& out) const;
  void ReadDate(const char* key, DateTime& out) const;
  template <class T> void ReadList(const char* key, std::vector<T>& out) const {
    if (const UserDataRecord* record = Find(key)) ReadStoredList(key, record->Value, out);
  }

 private:
  const std::optional<UserDataRecords>& m_records;
};
