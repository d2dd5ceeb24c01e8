#include "tools/gallery/SampleDuel.h"

#include "engine/base/Text.h"
#include "engine/base/Waits.h"
#include "engine/device/App.h"
#include "engine/objects/TemplateData.h"
#include "game/data/GameDataLookups.h"
#include "tools/gallery/SampleData.h"

namespace {
constexpr float tick = 0.05f;

template <class T> T& Spawn(NetServer& net, const char* name) {
  return dynamic_cast<T&>(*net.Spawn(Assets().Now<TemplateData>(name)));
}
}  // namespace

void SampleDuel::OnCreate() { Begin().Forget(); }

Task<> SampleDuel::Begin() {
  co_await LoadSampleData();
  world().Instantiate(Assets().Now<TemplateData>("gallery/DuelArena"));
  if (!Option("--hud").empty()) world().Instantiate(Assets().Now<TemplateData>("battle/BattleCanvas"));
  m_user = Option("--user") == "far" ? 1 : 0;
  m_line = std::make_unique<SampleLine>(world());
  m_line->client->Start(MakeMemoryTransport(), "", m_line->server->port());
  co_await Until([this] {
    std::vector<NetConnection*> guests = m_line->server->Connections();
    return !guests.empty() && guests[0]->IsReady();
  });
  m_battle = &Spawn<Battle>(*m_line->server, "Prefabs/Battle");
  m_battle->StartOnServer(3599, 1);
  for (int side : {0, 1}) Enter(side);
  NetConnection& guest = *m_line->server->Connections().at(0);
  m_line->server->SetOwner(*m_players[0], &guest);
  m_battle->audience = {&guest};
  m_battle->Introduce(guest);
  m_battle->GoToState(BattleStates::INBATTLE);
  for (size_t side : {0, 1}) Monster(side).GoToState(StateTags::SPAWN);
  co_await UseAll();
}

void SampleDuel::Enter(int side) {
  auto& player = Spawn<Player>(*m_line->server, "Prefabs/Player");
  auto& monster = Spawn<MonsterController>(*m_line->server, "Prefabs/Monster");
  std::string race = Option(side == 0 ? "--near" : "--far");
  MonsterTeamInBattle team;
  for (int slot : {0, 1}) {
    auto& races = Tables().MonsterDefs.AsList();
    auto chosen = std::ranges::find(races, race.empty() ? side == slot ? "Emberkit" : "Puddlepup" : race, &MonsterDef::name);
    auto data = std::make_shared<MonsterDataInBattle>(*CreateMonster(chosen->ID(), 5));
    data->monsterUID = std::to_string(2 * side + slot);
    data->MonsterSkinDataActive = MonsterSkinData(data->monsterRaceID);
    data->maxHP = data->curHP = 10000;
    data->maxMP = 99;
    data->curMP = 99;
    data->statistics.styleActivated = true;
    team.SetMonster(slot, data);
  }
  monster.StartOnServer(*m_battle, player, side, side);
  RpcClientInitializeData trainer;
  trainer.playerName = side == 0 ? "Robin" : "Finn";
  trainer.isBot = true;  // its name decides how it looks
  player.StartOnServer(*m_battle, monster, trainer, team, side);
  m_battle->AddOnServer(player, monster);
  monster.ServerSetMonsterData(team.GetMonster(0));
  m_players[size_t(side)] = &player;
}

void SampleDuel::OnUpdate(float seconds) {
  if (!m_battle) return;
  for (m_rest += seconds; m_rest >= tick; m_rest -= tick) m_battle->Tick(tick);
}

Task<> SampleDuel::UseAll() {
  std::vector<std::shared_ptr<const SkillDef>> skills;
  std::string wanted = Option("--skills"), folder = Option("--film");
  for (const SkillDef& skill : Tables().SkillDefs.AsList())
    if (wanted.empty() || std::ranges::count(Split(wanted, ','), skill.name))
      skills.push_back(Tables().SkillDefs.Share(skill.id));
  if (!folder.empty()) m_film = std::make_unique<EffectFilm>(world(), folder);
  co_await Seconds(3);
  do {
    for (size_t i = 0; i < skills.size(); i++) co_await Use(skills[i]);
  } while (!m_film);
  m_film->Finish();
  App().Quit();
}

void SampleDuel::Prepare(const SkillDef& skill) {
  for (size_t side : {0, 1}) {
    MonsterController& monster = Monster(side);
    monster.Buffs().StopAll();
    auto data = std::make_shared<MonsterDataInBattle>(monster.Data());
    data->curHP = data->maxHP;
    data->curMP = 99;
    data->statistics.turboUsed = false;
    for (int slot = 0; slot < 4; slot++) data->SetSkill(slot, slot == 0 && side == m_user ? skill.id : 101 + slot);
    data->styleID = 0;
    monster.ServerSetMonsterData(data);
    monster.BeginStyle();  // turbo skills can be used
  }
}

bool SampleDuel::IsCalm() const {
  bool flies =
      std::ranges::any_of(m_battle->Projectiles(), [](auto& shot) { return shot->GetMovementType() != MovementType::Custom; });
  return !flies && Monster(0).CurrentStateTag() == StateTags::IDLE && Monster(1).CurrentStateTag() == StateTags::IDLE;
}

Task<> SampleDuel::Use(std::shared_ptr<const SkillDef> skill) {
  Prepare(*skill);
  caption->SetText(skill->name);
  if (skill->name == "Borrow") {  // as when the monster comes: only then it is lent something
    Monster(m_user).GoToState(StateTags::SPAWN);
    co_await Seconds(3);
  }
  co_await Seconds(1);
  if (!skill->auxControllerScript.empty()) {  // it copies another skill, so that must be used first
    for (size_t side : {0, 1}) m_players[side]->UseSkill(1, 0, 0);
    co_await Seconds(5);
  }
  if (m_film) m_film->Begin();
  m_players[m_user]->UseSkill(0, 0, 0);
  std::string leaves = Option("--swap");  // seconds until the monster changes
  co_await Seconds(leaves.empty() ? 0.3 : std::stod(leaves));
  if (!leaves.empty()) m_players[0]->BeginChange(1);
  co_await Seconds(leaves.empty() ? 0 : 0.3);
  co_await Until([this] { return Monster(m_user).CurrentStateTag() != StateTags::CAST; }, 300);
  if (m_film) m_film->Mark();
  co_await Until([this] { return IsCalm(); }, 500);
  co_await Seconds(skill->buffDebuff() ? 1.8 : 1);
  if (!m_film) co_return;
  co_await m_film->End(skill->name);
}
