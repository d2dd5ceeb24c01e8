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

/// Takes the items that fit. A text that holds no list changes nothing.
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

/// Each in its place: one that can't be read is an empty team.
std::vector<std::shared_ptr<MonsterTeamData>> ReadStoredTeams(std::string_view text);

/// One of the two sets of records. What isn't known isn't none: each Read… changes `out` only by a value that is there and can be
/// read. So hand it what the player has.
class PlayerRecords {
 public:
  explicit PlayerRecords(const std::optional<UserDataRecords>& records) : m_records(records) {}

  /// None when it is missing, or has no value.
  const UserDataRecord* Find(const char* key) const;
  /// Whether the backend has told about that record: its value, or that there is none.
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
