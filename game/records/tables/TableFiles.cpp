#include "game/records/tables/TableFiles.h"

#include "engine/base/Log.h"
#include "game/base/DataKeys.h"
#include "game/records/TextCodec.h"

std::string ReadFileContents(const std::filesystem::path& path) try {
  return ReadFile(path);
} catch (const std::exception& failure) {
  LogError("{}", failure.what());
  return {};
}

void WriteToFile(std::string_view name, std::string_view data) try {
  Files().data.Write(name, data);
} catch (const std::exception& failure) {
  LogError("{}", failure.what());
}

namespace {
TitleData ReadDictionary(const std::filesystem::path& path) {
  TitleData data;
  Findings wrong = ReadJson(ReadFileContents(path), data);
  if (!wrong.Empty()) LogError("{}: {}", path.string(), wrong.Text());
  return data;
}

/// Removes comments and blanks. A text that isn't JSON stays as it is, and the table's reader will report it.
std::string Strip(const std::string& text) {
  ParsedJson parsed = ParseJson(text, {.comments = true});
  return parsed ? parsed.json.Text() : text;
}
}  // namespace

TitleData GetTitleDataDictionaryFromFiles(const std::filesystem::path& content, bool ignoreCache) {
  if (!ignoreCache) return ReadDictionary(content / "BackendData/SyncedData/titleData.json");
  auto plain = [&](const char* file) { return ReadFileContents(content / "tables" / std::filesystem::path(file).filename()); };
  auto compressed = [&](const char* file) { return Compress(plain(file)); };
  auto stripped = [&](const char* file) { return Compress(Strip(plain(file))); };
  return {
      {MONSTER_DEFS_TABLE, plain(MONSTERDEFS_CSV_PATH)},
      {EGG_DEFS_TABLE, compressed(EGGDEFS_CSV_PATH)},
      {CHEST_DEFS_TABLE, compressed(CHESTDEFS_CSV_PATH)},
      {BUNDLE_DEFS_TABLE, compressed(BUNDLEDEFS_CSV_PATH)},
      {MONSTER_EVOLUTIONS_TABLE, plain(MONSTER_EVOLUTIONS_CSV_PATH)},
      {SKILL_DEFS_TABLE, stripped(SKILLDEFS_CSV_PATH)},
      {BUFFS_TABLE, stripped(BUFF_DEFS_JSON_PATH)},
      {BATTLE_STYLE_DEFS_TABLE, compressed(BATTLESTYLEDEFS_CSV_PATH)},
      {STYLE_LEARNING_DEFS_TABLE, compressed(STYLELEARNING_DEFS_CSV_PATH)},
      {SKILL_REQUIREMENTS_TABLE, plain(SKILLREQS_CSV_PATH)},
      {GROWTH_CURVES_TABLE, compressed(GROWTH_CURVES_CSV_PATH)},
      {RANK_DEFS_TABLE, plain(RANK_DEFS_CSV_PATH)},
      {SEASON_END_DEFS_TABLE, plain(SEASON_END_DEFS_CSV_PATH)},
      {LEVEL_UP_CURVES_TABLE, plain(LEVEL_UP_CURVES_CSV_PATH)},
      {ATTRIBUTE_LEVEL_UP_CURVES_TABLE, compressed(ATTRIBUTE_LEVEL_UP_CURVES_CSV_PATH)},
      {MONSTER_ATTRIBUTE_POINTS_CURVES_TABLE, compressed(MONSTER_ATTRIBUTE_POINTS_CURVES_CSV_PATH)},
  };
}

TitleData GetTitleInternalDataDictionaryFromFiles(const std::filesystem::path& content, bool ignoreCache) {
  return ignoreCache ? TitleData() : ReadDictionary(content / "BackendData/SyncedData/internalTitleData.json");
}
