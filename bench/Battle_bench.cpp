// A battle on the game server and on a client. Each monster has ten buffs, and five projectiles are flying.
#include <benchmark/benchmark.h>

#include "localworld/battles/BattleFixture.h"

namespace {
constexpr int Claws = 101, YarnBall = 102;

struct Melee {
  TestGameData data;
  BattleFixture battle{BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {Claws, YarnBall}, 10)}),
                       BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws, YarnBall}, 10)})};

  Melee() {
    Refresh();
    battle.Pass(0.1f);
  }
  /// Makes sure that each monster has ten lasting buffs, and that five shots are flying.
  void Refresh() {
    static constexpr std::array lasting = {"Tailwind",   "Sharpen",   "Hugify",         "BloodLust", "Concentration",
                                           "EndureBuff", "Exhausted", "DamageAddition", "RockSkin",  "SandstormBuff"};
    for (MonsterController* monster : {&battle.mine(), &battle.theirs()}) {
      monster->SetHP(monster->MaxHP());
      for (const char* buff : lasting) monster->Buffs().Add(*monster->GetSkill(0), BuffDef::GenerateIdFromName(buff));
    }
    while (battle.room->battle().Projectiles().size() < 5) battle.mine().GetSkill(1)->Shoot(battle.theirs());
  }
};

void ServerTick(benchmark::State& state) {
  Melee melee;
  int ticks = 0;
  for (auto _ : state) {
    melee.battle.room->battle().Tick(BattleRoom::tick);
    if (++ticks % 10) continue;
    state.PauseTiming();
    melee.Refresh();
    melee.battle.world.Frame(0.001);
    state.ResumeTiming();
  }
}
BENCHMARK(ServerTick)->Unit(benchmark::kMicrosecond);

void ClientsMonsterFrame(benchmark::State& state) {
  Melee melee;
  MonsterController& monster = melee.battle.Seen(melee.battle.mine());
  state.counters["buffs"] = double(monster.Buffs().All().size());
  for (auto _ : state) monster.Step(0.0001f);
}
BENCHMARK(ClientsMonsterFrame)->Unit(benchmark::kMicrosecond);

/// How many bytes a client gets in a second, while two bots fight.
void BytesASecond(benchmark::State& state) {
  TestGameData data;
  BattleFixture battle(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {Claws, YarnBall}, 10)}),
                       BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws, YarnBall}, 10)}), 1,
                       MakeUdpTransport);
  Random& random = battle.room->battle().random;
  Bot first(battle.room->player(0), random, Bot::Grade(Bot::middle)),
      second(battle.room->player(1), random, Bot::Grade(Bot::middle));
  uint64_t before = battle.client.Statistics().bytesReceived;
  float seconds = 0;
  for (auto _ : state) {
    first.Tick(BattleRoom::tick);
    second.Tick(BattleRoom::tick);
    battle.Pass(BattleRoom::tick);
    seconds += BattleRoom::tick;
  }
  state.counters["bytes"] = double(battle.client.Statistics().bytesReceived - before) / double(seconds);
}
BENCHMARK(BytesASecond)->Iterations(400)->Unit(benchmark::kMicrosecond);
}  // namespace
