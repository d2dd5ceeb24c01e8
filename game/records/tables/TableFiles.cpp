#include "game/records/tables/TableFiles.h"

#include "engine/base/Log.h"
#include "engine/device/Files.h"
#include "game/records/TextCodec.h"
#include "game/records/tables/DefinitionTables.h"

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

/// Without remarks and blanks; what is no JSON stays as it is, and the table's reader will say why.
std::string Strip(const std::string& text) {
  ParsedJson parsed = ParseJson(text, {.comments = true});
  return parsed ? parsed.json.Text() : text;
}
}  // namespace

TitleData GetTitleDataDictionaryFromFiles(const std::filesystem::path& content, bool ignoreCache) {
  if (!ignoreCache) return ReadDictionary(content / "BackendData/SyncedData/titleData.json");
  TableKeys keys;
  auto plain = [&](const char* file) { return ReadFileContents(content / "tables" / file); };
  auto compressed = [&](const char* file) { return Compress(plain(file)); };
  auto stripped = [&](const char* file) { return Compress(Strip(plain(file))); };
  return {
      {keys.MONSTER_DEFS_TABLE, plain("monstersDefs.csv")},
      {keys.EGG_DEFS_TABLE, compressed("eggDefs.csv")},
      {keys.CHEST_DEFS_TABLE, compressed("chestDefs.csv")},
      {keys.BUNDLE_DEFS_TABLE, compressed("BundlesDefs.csv")},
      {keys.MONSTER_EVOLUTIONS_TABLE, plain("monsterEvolutions.csv")},
      {keys.SKILL_DEFS_TABLE, stripped("skillDefs.json")},
      {keys.BUFFS_TABLE, stripped("buffDebuffsDefs.json")},
      {keys.BATTLE_STYLE_DEFS_TABLE, compressed("battleStyleDefs.csv")},
      {keys.STYLE_LEARNING_DEFS_TABLE, compressed("styleLearningDefs.csv")},
      {keys.SKILL_REQUIREMENTS_TABLE, plain("monsterSkillDefs.csv")},
      {keys.GROWTH_CURVES_TABLE, compressed("statsGrowthCurves.csv")},
      {keys.RANK_DEFS_TABLE, plain("rankDefs.csv")},
      {keys.SEASON_END_DEFS_TABLE, plain("seasonEndDefs.csv")},
      {keys.LEVEL_UP_CURVES_TABLE, plain("monsterLevelUpCurves.csv")},
      {keys.ATTRIBUTE_LEVEL_UP_CURVES_TABLE, compressed("attributeLevelUpCurves.csv")},
      {keys.MONSTER_ATTRIBUTE_POINTS_CURVES_TABLE, compressed("monsterAttributePointsCurves.csv")},
  };
}

TitleData GetTitleInternalDataDictionaryFromFiles(const std::filesystem::path& content, bool ignoreCache) {
  return ignoreCache ? TitleData() : ReadDictionary(content / "BackendData/SyncedData/internalTitleData.json");
}

std::string CurveCSVtoJSON(const std::filesystem::path& csvPath) {
  std::vector<CurveData> curves;
  ReadCurveData(ReadFileContents(csvPath), curves).ThrowIfAny();
  return WriteJson(curves).Text();
}
