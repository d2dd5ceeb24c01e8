#include "tools/gallery/SampleBattle.h"

#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/base/Waits.h"
#include "engine/objects/TemplateData.h"
#include "game/battle/classes.h"
#include "localworld/battles/Rewards.h"
#include "tools/gallery/SampleData.h"

namespace {
int NumberOption(std::string_view word, int otherwise) {
  return ParseNumber<int>(Option(word, std::to_string(otherwise))).value_or(otherwise);
}
}  // namespace

void SampleBattle::OnCreate() { Begin().Forget(); }

Task<> SampleBattle::Begin() {
  co_await LoadSampleData();
  Open();
}

void SampleBattle::Open() {
  RegisterBattleClasses();
  m_arena = world().Instantiate(Assets().Now<TemplateData>("arena/Arena"));
  world().Instantiate(Assets().Now<TemplateData>("arena/places/" + Option("--place", "MeadowRing")), m_arena.Get());
  m_canvas = world().Instantiate(Assets().Now<TemplateData>("battle/BattleCanvas"));
  m_line = std::make_unique<SampleLine>(world());

  auto seed = uint64_t(NumberOption("--seed", 1));
  Random random(seed);
  std::vector<int> levels(5, NumberOption("--level", 5));
  std::array<Combatant, 2> sides{MakeBot(levels, random), MakeBot(levels, random)};
  sides[0].info.playerId = "me";
  sides[0].info.isBot = false;
  m_room = Make<BattleRoom>(*m_line->server, std::move(sides), seed);
  m_room->SetMind(1, Make<Bot>(m_room->player(1), m_room->battle().random, Bot::Grade(NumberOption("--far", Bot::middle))));
  m_line->server->ready.Connect(this, [this](NetConnection& guest) {
    m_room->Join(guest, "me");
    if (Option("--near", "") == "me") return;
    m_room->SetMind(0, Make<Bot>(m_room->player(0), m_room->battle().random, Bot::Grade(NumberOption("--near", Bot::middle))));
  });
  m_room->decided.Connect(this, [](BattleRoom& room) {
    bool won = room.battle().CurrentBattleResult() == BattleResult::Team_0_Won;
    Verdict verdict = VerdictFor({.won = won, .lost = !won, .knockOuts = room.KnockOutsOf(0), .fame = 300, .othersFame = 300});
    room.battle().ToOne(*room.player(0).owner(), &Battle::TargetSetReceivedReward, std::optional(verdict.reward));
  });
  m_story = Make<BattleStory>(*m_room, [](const std::string& line) { LogInfo("{}", line); });
  m_line->client->Start(MakeMemoryTransport(), "", m_line->server->port());
}

void SampleBattle::OnDestroy() {
  if (m_line) m_line->client->Stop();
  for (const Ref<Object>& shown : {m_canvas, m_arena})
    if (shown) world().Destroy(shown);
}

void SampleBattle::OnUpdate(float seconds) {
  if (m_room) m_room->Update(seconds);
}
