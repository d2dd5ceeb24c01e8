#include "engine/device/Prefs.h"

#include <algorithm>

#include "engine/base/Codec.h"
#include "engine/base/Log.h"
#include "engine/base/MainLoop.h"
#include "engine/base/Number.h"
#include "engine/device/App.h"

namespace {
constexpr std::string_view prefsFile = "prefs.json";
/// characters; longer texts get a file of their own, so that a small change doesn't write megabytes again
constexpr size_t largeText = 4096;
}  // namespace

PrefStore& Prefs() {
  MainLoop::Get();  // the store may still use it at the end, so it must be destroyed later
  static PrefStore store(Folder(Files().data.Path("prefs")));
  return store;
}

PrefStore::PrefStore(Folder folder) : m_folder(std::move(folder)) {
  Load();
  App().paused.Connect(this, [this](bool on) {
    if (on) Save();
  });
  App().quitting.Connect(this, [this] { Save(); });
}

void PrefStore::Load() {
  if (!m_folder.Has(prefsFile)) return;
  try {
    ParsedJson parsed = ParseJson(m_folder.Read(prefsFile));
    if (!parsed) throw std::runtime_error(parsed.failure);
    for (auto& [key, value] : parsed.json.members()) {
      m_values[key] = value;
      if (value.IsObject()) LoadLarge(key, value["file"].AsText());
    }
  } catch (const std::exception& failure) {
    LogError("The settings can't be read and start anew: {}", failure.what());
  }
}

/// If a long text can't be read, only this one is missing, and its file stays.
void PrefStore::LoadLarge(const std::string& key, const std::string& file) {
  if (!m_folder.Has(file)) {  // the system or the user may have deleted it
    m_values.erase(key);
    return;
  }
  m_largeFiles[key] = file;
  try {
    m_values[key] = m_folder.Read(file);
  } catch (const std::exception& failure) {
    LogWarning("The setting {} can't be read: {}", key, failure.what());
  }
}

const Json& PrefStore::Value(std::string_view key) const {
  static const Json none;
  auto found = m_values.find(key);
  return found == m_values.end() ? none : found->second;
}

std::string PrefStore::GetText(std::string_view key, std::string fallback) const {
  const std::string* text = Value(key).text();
  return text ? *text : fallback;
}

int PrefStore::GetInt(std::string_view key, int fallback) const {
  const Json& value = Value(key);
  return value.IsNumber() && value.AsWhole() ? Saturate<int>(*value.AsWhole()) : fallback;
}

void PrefStore::Set(std::string_view key, Json value) {
  if (Value(key) == value) return;
  std::string name(key);
  m_largeFiles.erase(name);
  m_values.insert_or_assign(std::move(name), std::move(value));
  Changed();
}

void PrefStore::Remove(std::string_view key) {
  auto found = m_values.find(key);
  if (found == m_values.end()) return;
  m_largeFiles.erase(found->first);
  m_values.erase(found);
  Changed();
}

void PrefStore::RemoveAll() {
  m_values.clear();
  m_largeFiles.clear();
  Changed();
}

void PrefStore::Changed() {
  m_changed = true;
  if (!std::exchange(m_saving, true)) SaveLater().Forget();
}

Task<> PrefStore::SaveLater() {
  co_await EndOfFrame();
  while (m_changed && Save()) {
    co_await RealSeconds(0.5);  // while a slider is being dragged, the file isn't written in every frame
  }
  m_saving = false;
}

/// What the file contains for a value. A long text is first written into a file of its own. The name of that is made from the
/// text.
Json PrefStore::Pack(const std::string& key, const Json& value) {
  if (!value.text() || value.text()->size() < largeText) return value;
  std::string& file = m_largeFiles[key];
  if (file.empty()) {
    std::string name = ToHex(Md5(*value.text())) + ".txt";
    m_folder.Write(name, *value.text());
    file = name;
  }
  return Json::Object({{"file", file}});
}

bool PrefStore::Save() {
  if (!m_changed) return true;
  try {
    Json::Members all;
    for (auto& [key, value] : m_values) all.push_back({key, Pack(key, value)});
    m_folder.Write(prefsFile, Json(std::move(all)).Text(1));
    m_changed = false;
    DeleteUnused();
  } catch (const std::exception& failure) {
    LogError("The settings can't be stored: {}", failure.what());
  }
  return !m_changed;
}

void PrefStore::DeleteUnused() {
  for (const std::string& file : m_folder.List()) {
    auto isOf = [&](auto& entry) { return entry.second == file; };
    if (file != prefsFile && std::ranges::none_of(m_largeFiles, isOf)) m_folder.Delete(file);
  }
}
