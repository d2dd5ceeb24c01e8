#pragma once
#include <map>
#include <string>
#include <string_view>

#include "engine/base/Json.h"
#include "engine/base/Task.h"
#include "engine/device/Files.h"

/// Settings and large texts that are still there when the game starts again. Changes are written at the end of each frame, all
/// together or not at all.
class PrefStore : public Owner {
 public:
  explicit PrefStore(Folder folder);

  bool Has(std::string_view key) const { return !Value(key).IsNull() && !Value(key).IsObject(); }
  /// Gives the fallback if the key is unknown, or if its value isn't a text.
  std::string GetText(std::string_view key, std::string fallback = {}) const;
  int GetInt(std::string_view key, int fallback = 0) const;
  /// The value is a text or a number.
  void Set(std::string_view key, Json value);
  void Remove(std::string_view key);
  void RemoveAll();
  /// Writes all changes at once. False if it fails, which is logged. The next call tries again.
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
  std::map<std::string, Json, std::less<>> m_values;  // a JSON object stands for a large text that can't be read now
  std::map<std::string, std::string> m_largeFiles;    // the file that holds the large text of a key
  bool m_changed = false;
  bool m_saving = false;  // SaveLater() is running
};

PrefStore& Prefs();
