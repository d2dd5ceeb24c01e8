// What the menu does with the player's data: reading all of it with 500 monsters (aim: less than 10 ms), and ten chest slots in
// each frame (aim: no allocation). Besides, colouring a monster's head on the processor.
#include <benchmark/benchmark.h>

#include "bench/Allocations.h"
#include "engine/testing/Await.h"
#include "game/data/GameDataLookups.h"
#include "game/data/MonsterHeads.h"
#include "game/data/TestGameData.h"
#include "game/data/TextureBaker.h"
#include "game/data/UserDataParseService.h"

namespace {
GetPlayerCombinedInfoResultData RichPlayer(int monsters) {
  GetPlayerCombinedInfoResultData data;
  data.UserInventory.emplace(size_t(monsters));
  data.UserData.emplace();
  data.UserReadOnlyData.emplace();
  Json candy = Json::Object(), teams = Json::List();
  for (int i = 0; i < monsters; i++) {
    ItemInstanceData& item = (*data.UserInventory)[size_t(i)];
    item.ItemClass = "Monster";
    item.ItemId = "Monster_" + std::to_string(i % 48 + 1);
    item.ItemInstanceId = "0123456789AB" + std::to_string(i);
    item.CustomData = {{"Level", std::to_string(i % 10 + 1)},
                       {"LearnedSkills", "[1,2,3,4]"},
                       {"Nickname", "Moss"},
                       {"skinGenChroma1", R"({"S":"dusk","O":["[0,1,2,0,0,0,0,0,0,1]","[0,1]",""]})"}};
    candy.Set(item.ItemInstanceId, std::to_string(i));
  }
  for (int team = 0; team < 5; team++) {
    std::vector<MonsterTeamEntry> entries(5);
    for (size_t i = 0; i < 5; i++) entries[i].MonsterUID = (*data.UserInventory)[size_t(team) * 5 + i].ItemInstanceId;
    teams.Add(Json::Object({{"name", "Team"}, {"monsterEntries", WriteJson(entries)}}));
  }
  (*data.UserData)["Teams"].Value = teams.Text();
  (*data.UserReadOnlyData)["Candy"].Value = candy.Text();
  (*data.UserReadOnlyData)["GeneratedChromasV2"].Value = R"([{"S":"dusk","O":["[0,1]","[0,2]","[0,3]"]}])";
  return data;
}

void Parse(benchmark::State& state) {
  TestGameData content;
  GetPlayerCombinedInfoResultData data = RichPlayer(int(state.range(0)));
  UserData player;
  UserDataParseService service;
  for (auto _ : state) service.Parse(player, data);
}
BENCHMARK(Parse)->ArgName("monsters")->Arg(50)->Arg(500)->Unit(benchmark::kMillisecond);

void TenSlots(benchmark::State& state) {
  std::vector<std::shared_ptr<ChestData>> slots;
  ChestDef def;
  def.unlockTimeInSeconds = 7200;
  for (int i = 0; i < 10; i++) {
    ChestData chest;
    chest.ItemInstanceId = "x";
    chest.ChestDef = std::make_shared<ChestDef>(def);
    chest.StartUnlockingTimestamp = Clock().Now() - TimeSpan::Minutes(i);
    slots.push_back(std::make_shared<ChestData>(chest));
  }
  size_t before = allocations;
  for (auto _ : state)
    for (auto& slot : slots) {
      benchmark::DoNotOptimize(slot->GetCurrentState());
      benchmark::DoNotOptimize(slot->GetTimeLeftToGetAnotherChest());
      benchmark::DoNotOptimize(slot->CalculateAcceleratePrice());
    }
  state.counters["allocations"] = double(allocations - before) / double(state.iterations());
}
BENCHMARK(TenSlots);

void HeadBake(benchmark::State& state) {
  TestGameData content;
  MonsterSkinData skin("4", "dusk");
  Asset<Texture> held = Await(GetMonsterHead(skin))->texture;
  const MonsterSkinDef& def = *GetSkinDefForSkin(skin);
  Asset<MonsterHeadAsset> head = Assets().Now<MonsterHeadAsset>(def.headAssetRef.address);
  Asset<Texture> base = Assets().Now<Texture>(head->baseTexture.address),
                 mask = Assets().Now<Texture>(head->colorMaskTexture.address),
                 light = Assets().Now<Texture>(head->lightingTexture.address);
  ColorList colours(12, Colour{0.5f, 0.7f, 0.2f, 1});
  for (auto _ : state)
    Await(TextureBaker::Instance().GetBakedTexture(base, mask, light, ChromaVersion::V2, colours, colours, true, true));
  state.SetLabel(std::to_string(base->size().x) + " x " + std::to_string(base->size().y) + " pixels");
}
BENCHMARK(HeadBake)->Unit(benchmark::kMillisecond);
}  // namespace
