#include <benchmark/benchmark.h>

#include "game/base/DataKeys.h"
#include "game/records/TextCodec.h"
#include "game/records/battle/MonsterTeamInBattle.h"
#include "game/records/tables/DefinitionTables.h"
#include "game/records/tables/TableFiles.h"

namespace {
/// Repeats the definitions until they have so many bytes. Each copy has a name and an id of its own.
std::string Repeated(const std::string& list, size_t bytes) {
  Json::Items items, all = ParseJson(list).json.items();
  for (int copy = 0; items.size() * (list.size() / all.size()) < bytes; copy++)
    for (Json def : all) {
      def.Set("name", def["name"].AsText() + std::to_string(copy));
      def.Set("id", int(items.size()));
      items.push_back(std::move(def));
    }
  return Json(std::move(items)).Text();
}

/// 5 MB of title data. Each table has the same share as in the game.
TitleData BigTitleData(bool compressed) {
  TitleData data = GetTitleDataDictionaryFromFiles("content", true);
  for (auto& [key, value] : data) value = *PlainText(value);
  data[SKILL_DEFS_TABLE] = Repeated(data[SKILL_DEFS_TABLE], 3'200'000);
  data[BUFFS_TABLE] = Repeated(data[BUFFS_TABLE], 1'000'000);
  std::string learning = data[SKILL_REQUIREMENTS_TABLE], rows = learning.substr(learning.find('\n') + 1);
  while (learning.size() < 800'000) learning += rows;
  data[SKILL_REQUIREMENTS_TABLE] = learning;
  if (compressed)
    for (auto& [key, value] : data) value = Compress(value);
  return data;
}

void Tables(benchmark::State& state) {
  TitleData data = BigTitleData(state.range(0));
  size_t bytes = 0;
  for (auto& [key, value] : data) bytes += PlainText(value)->size();
  for (auto _ : state) {
    Findings report;
    if (!ReadDefinitionTables(data, report)) state.SkipWithError(report.Text().c_str());
  }
  state.SetBytesProcessed(int64_t(bytes) * int64_t(state.iterations()));
}
BENCHMARK(Tables)->ArgName("compressed")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

void ScaledValue(benchmark::State& state) {
  Findings report;
  auto tables = ReadDefinitionTables(GetTitleDataDictionaryFromFiles("content", true), report);
  const SkillDef& skill = *tables->SkillDefs[6];  // damage is the first of its five parameters, and criticalFactor the last one
  AttributeLevels levels;
  for (Attribute attribute : AttributesArray) levels.emplace(attribute, 8);
  for (auto _ : state) {
    benchmark::DoNotOptimize(skill.GetScaledCustomDataFloat("damage", levels));
    benchmark::DoNotOptimize(skill.GetScaledCustomDataFloat("criticalFactor", levels));
  }
  state.SetItemsProcessed(2 * int64_t(state.iterations()));
}
BENCHMARK(ScaledValue);

void TeamFromWire(benchmark::State& state) {
  MonsterTeamInBattle team;
  for (auto& monster : team.monsters) {
    monster = std::make_shared<MonsterDataInBattle>();
    for (Attribute attribute : AttributesArray) monster->attributeLevels.emplace(attribute, 8);
  }
  ByteWriter writer;
  writer.Write(team);
  for (auto _ : state) benchmark::DoNotOptimize(ByteReader(writer.bytes()).Read<MonsterTeamInBattle>());
}
BENCHMARK(TeamFromWire)->Unit(benchmark::kMicrosecond);
}  // namespace
