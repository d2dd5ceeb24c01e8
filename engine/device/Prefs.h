#pragma once
#include <map>
#include <string>
#include <string_view>

#include "engine/base/Json.h"
#include "engine/base/Task.h"
#include "engine/device/Files.h"

/// Small settings and large cached texts by key, kept across runs. What changed is written at the end of the frame, on
/// pause and on quit: all of it or nothing.
class PrefStore : public Owner {
 public:
  explicit PrefStore(Folder folder);

  bool Has(std::string_view key) const { return !Value(key).IsNull() && !Value(key).IsObject(); }
  /// Gives the fallback, too, when what is stored isn't a text.
  std::string GetText(std::string_view key, std::string fallback = {}) const;
  int GetInt(std::string_view key, int fallback = 0) const;
  double GetNumber(std::string_view key, double fallback = 0) const;
  /// A text, a whole number or a number.
  void Set(std::string_view key, Json value);
  void Remove(std::string_view key);
  void RemoveAll();
  /// Writes now instead of at the frame's end. False after a failure, which is logged; the next save tries again.
  bool Save();

 private:
  const Json& Value(std::string_view key) const;
  void Load();
  void LoadLarge(const std::string& key, const std::string& file);
  void Changed();
  Task<> SaveLater();
  Json Pack(const std::string& key, const Json& value);
  void DeleteUnused();

  Folder m_folder;
  std::map<std::string, Json, std::less<>> m_values;  // an object stands for a large text that can't be read at present
  std::map<std::string, std::string> m_largeFiles;    // by key: where its present large text is stored
  bool m_changed = false;
  bool m_saving = false;  // SaveLater() is under way
};

PrefStore& Prefs();
