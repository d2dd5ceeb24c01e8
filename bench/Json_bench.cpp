// Reads 10 MB of title data in three steps: text, values, records. Parsing must take much less than 100 ms.
#include <benchmark/benchmark.h>

#include "engine/base/Json.h"

namespace {
struct Move {
  int id = 0;
  std::string label;
  float power = 0;
  bool fast = false;
  DESCRIBE(Move, Nothing, FIELDS(id, label, power, fast))
};
struct Monster {
  int id = 0, health = 100;
  std::string name, description;
  float speed = 0, weight = 0.25f, luck = 0;
  std::vector<Move> moves;
  std::vector<int> levels{1, 2, 3, 4, 5, 6};
  DESCRIBE(Monster, Nothing, FIELDS(id, health, name, description, speed, weight, luck, moves, levels))
};

const std::vector<Monster>& Table() {
  static const std::vector<Monster> table = [] {
    std::vector<Monster> monsters(25'000);
    for (int i = 0; i < int(monsters.size()); i++) {
      Monster& monster = monsters[size_t(i)];
      monster.id = i;
      monster.name = "monster number " + std::to_string(i);
      monster.description = "Some longer text that says what this one does \"quoted\"";
      monster.speed = float(i) * 0.1f;
      monster.luck = float(i) / 7;
      for (int move = 0; move < 4; move++)
        monster.moves.push_back({i * 4 + move, "move " + std::to_string(move), float(move) * 1.5f, true});
    }
    return monsters;
  }();
  return table;
}
const std::string& Text() {
  static const std::string text = WriteJson(Table()).Text();
  return text;
}
}  // namespace

static void ParseTitleData(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(ParseJson(Text()));
  state.SetBytesProcessed(int64_t(state.iterations() * Text().size()));
}
BENCHMARK(ParseTitleData)->Unit(benchmark::kMillisecond);

static void ReadTitleDataIntoRecords(benchmark::State& state) {
  ParsedJson parsed = ParseJson(Text());
  for (auto _ : state) {
    std::vector<Monster> monsters;
    if (!ReadJson(parsed.json, monsters).Empty()) state.SkipWithError("a member doesn't fit");
  }
}
BENCHMARK(ReadTitleDataIntoRecords)->Unit(benchmark::kMillisecond);

static void WriteTitleData(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(WriteJson(Table()).Text());
}
BENCHMARK(WriteTitleData)->Unit(benchmark::kMillisecond);
