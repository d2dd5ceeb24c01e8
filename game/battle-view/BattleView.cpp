#include "game/battle-view/BattleView.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/objects/World.h"
#include "engine/render/CardQueue.h"
#include "game/base/AudioManager.h"
#include "game/battle-view/BattleLooks.h"
#include "game/battle-view/BattleSounds.h"
#include "game/battle-view/effects/FXController.h"
#include "game/battle/Battle.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"
#include "game/contracts/AnalyticsEvents.h"
#include "game/contracts/ArenaShown.h"
#include "game/figures/trainer/CharacterAnimation.h"

// --- Finding the battle: either of the two may come first ---

void BattleView::OnCreate() {
  m_sides[0].pivot = m_near;
  m_sides[1].pivot = m_far;
  m_sides[0].trainer = m_nearTrainer;
  m_sides[1].trainer = m_farTrainer;
  BattleEventHub& events = BattleEvents();
  events.ClientOnBattleSpawned.Connect(this, &BattleView::FindBattle);
  events.ClientOnAllMonstersReady.Connect(this, [this] { Begin().Forget(); });
  events.ClientOnMonsterControllerSpawnEnter.Connect(this, &BattleView::OnMonsterSpawn);
  events.ClientOnMonsterDeath.Connect(this, &BattleView::OnMonsterDeath);
  events.ClientOnMonsterRetreat.Connect(this, [this](MonsterController& monster) { PlaceEffect(m_arrivalFX, monster); });
  events.ClientOnMonsterStartsSwitch.Connect(
      this, [](MonsterController& monster) { PlayBattleSound("MonsterChange", !monster.IsInLocalTeam()); });
  size_t theme = 2 * size_t(Random().Whole(1, int(m_music.size() / 2))) - 2;
  battleMusic = AudioManager::Instance().PlayIntroThenLoop(m_music[theme]->name(), m_music[theme + 1]->name(), object);
  for (const Template& effect : {m_arrivalFX, m_defeatFX}) CardQueue::AddTexturesOf(effect.record());
  FindBattle();
  if (m_battle && m_battle->AllMonstersReady()) Begin().Forget();
}

void BattleView::FindBattle() {
  for (Battle* battle : world().All<Battle>(true))
    if (!battle->IsServers()) m_battle = battle;
  if (!m_battle) return;
  LogInfo("<color=blue>[BattleView -> OnBattleSpawned]</color>");
  m_battle->view = this;
}

Task<> BattleView::Begin() {
  if (!m_battle || std::exchange(m_hasBegun, true)) co_return;
  LogInfo("<color=blue>[BattleView -> OnAllMonstersReady]</color>");
  object->transform.SetLocalRotation(TurnAbout({0, 1, 0}, Player::LocalPlayerTeam() == 1 ? 180.f : 0.f));
  m_battle->StateChangedEvent.Connect(this, &BattleView::OnStateChanged);
  std::optional<BattleStates> joined = m_battle->CurrentState();
  object->Get<BattleEffects>()->ShowProjectilesOf(*m_battle);
  std::vector<Task<>> views;
  for (const Ref<MonsterController>& monster : m_battle->Monsters()) {
    Listen(*monster);
    views.push_back(ShowMonster(monster));
    views.push_back(DressTrainer(monster->OwnerPlayer()));
  }
  co_await All(views);
  if (!m_battle) co_return;  // the connection broke meanwhile
  m_hasMonsterViews = true;
  OnMonsterViewsSpawned();
  OnArenaShown()();
  if (m_battle->CurrentState() == joined) JoinLate();
  m_cinematics->OnStateChanged(m_battle->CurrentState().value_or(BattleStates::INIT), float(m_battle->TimeInCurrentState()));
}

void BattleView::Listen(MonsterController& monster) {
  monster.EventDamageReceived.Connect(this, [this, &monster](const DamageEventData& event) { OnDamage(monster, event); });
  monster.OnStateChangedEvent.Connect(this, &BattleView::OnStateEntered);
  SideOf(monster).pivot->Get<FXController>()->Initialize(monster);
  auto* effects = object->Get<BattleEffects>();
  effects->Prepare(monster.Data());
  monster.monsterReloadedEvent.Connect(effects, [&monster, effects] { effects->Prepare(monster.Data()); });
  if (!monster.IsInLocalTeam()) return;
  for (auto& mate : monster.OwnerPlayer()->MonsterTeam().monsters)
    if (mate) effects->Prepare(*mate);
  // Begins to load the next monster's pictures as soon as the player has chosen it.
  monster.OwnerPlayer()->OnMonsterChangeClientEvent.Connect(
      this, [](Player& player, int slot) { Preload(player.MonsterTeam().GetMonster(slot)).Forget(); });
}

Task<> BattleView::Preload(std::shared_ptr<MonsterDataInBattle> monster) {
  if (!monster) co_return;
  MonsterSkinData skin = monster->MonsterSkinDataActive;
  skin.monsterRaceId = monster->monsterRaceID;
  co_await All(LoadSkinPrefab(skin, SpriteOrientation::FRONT), LoadSkinPrefab(skin, SpriteOrientation::BACK));
}

// --- Monsters ---

const BattleView::Side& BattleView::SideOf(const MonsterController& monster) const {
  return m_sides[monster.IsInLocalTeam() ? 0 : 1];
}

BattleMonsterView* BattleView::ViewOf(const MonsterController& monster) const { return SideOf(monster).view.Get(); }

Ref<IFXController> BattleView::GetFXController(const MonsterController& monster) {
  return SideOf(monster).pivot->Get<FXController>();
}

Ref<IProjectileView> BattleView::GetProjectileView(int entityId) {
  return object->Get<BattleEffects>()->ProjectileViewOf(entityId);
}

/// If another monster is wanted before this one is ready, only the newer one appears.
Task<> BattleView::ShowMonster(Ref<MonsterController> monster) {
  Side& side = SideOf(*monster);
  side.skin = monster->Data().MonsterSkinDataActive;
  side.skin.monsterRaceId = monster->Data().monsterRaceID;
  if (side.view) side.view->Destroy();
  Latest::Ticket mine = side.newest.Begin();
  Ref<MonsterView> figure = co_await MonsterView::Create(side.skin, side.pivot);
  if (!figure) co_return;
  if (!mine || !monster) {
    world().Destroy(figure->object);
    co_return;
  }
  if (side.view) side.view->Destroy();
  figure->AddColorTint(monsterLight);
  side.view = &BattleMonsterView::Bind(*figure, *monster, false);
  if (m_battle && m_battle->CurrentState() == BattleStates::AFTERMATCH) ShowResults();
  ReframeCamera();
  RelocateTrainers();
}

Task<Ref<IMonsterView>> BattleView::CreateMonsterView(MonsterController& monster, MonsterSkinData skin) {
  Ref<MonsterController> shown = &monster;
  Ref<MonsterView> figure = co_await MonsterView::Create(std::move(skin), SideOf(monster).pivot);
  if (!figure || !shown) co_return Ref<IMonsterView>();
  co_return Ref<IMonsterView>(&BattleMonsterView::Bind(*figure, *shown, true));
}

void BattleView::OnMonsterSpawn(MonsterController& monster) {
  if (!m_hasBegun) return;
  PlaceEffect(m_arrivalFX, monster);
  Side& side = SideOf(monster);
  MonsterSkinData skin = monster.Data().MonsterSkinDataActive;
  skin.monsterRaceId = monster.Data().monsterRaceID;
  bool isSamePicture = skin.monsterRaceId == side.skin.monsterRaceId && skin.skinId == side.skin.skinId;
  if (!isSamePicture) return ShowMonster(&monster).Forget();
  side.skin = skin;
  if (side.view) side.view->figure().UpdateCustomization(skin);
}

void BattleView::OnMonsterDeath(MonsterController& monster) {
  PlaceEffect(m_defeatFX, monster);
  PlayBattleSound("KnockOut");
  m_camera->Shake(0.5f, 3);
  HoldStill(0.2f);
  Player* player = monster.OwnerPlayer();
  if (player && monster.IsInLocalTeam())
    Preload(player->MonsterTeam().GetMonster(player->GetFirstMonsterAliveInBench())).Forget();
}

void BattleView::PlaceEffect(const Template& effect, const MonsterController& monster) {
  if (!effect) return;
  Vec3 feet = monster.Body().ShownPosition() - Vec3(0, monster.Body().Box().GetHeight() / 2, 0);
  Ref<Object> placed = world().Instantiate(effect, nullptr, {}, Placement::At(feet));
  world().After(*placed, 3, [placed] { TheWorld().Destroy(placed); });
}

/// The camera shakes more, the larger the share of its hit points is that the monster loses.
void BattleView::OnDamage(const MonsterController& monster, const DamageEventData& event) {
  if (!event.HasFlag(DamageFlags::Damage) || event.amount <= 0) return;
  float share = float(event.amount) / float(std::max(1, monster.MaxHP()));
  if (share > 0.05f) m_camera->Shake(0.22f, 0.6f + 4 * std::min(share, 0.5f));
  constexpr float heavy = 0.3f, moment = 0.12f;
  if (share >= heavy) HoldStill(moment);
}

void BattleView::HoldStill(float seconds) {
  for (const Side& side : m_sides)
    if (side.view) side.view->HoldStill(seconds);
}

const MonsterSkinDef* BattleView::ShownSkin(size_t side) const {
  return m_sides[side].view ? m_sides[side].view->figure().GetMonsterSkinDef() : nullptr;
}

void BattleView::ReframeCamera() {
  const MonsterSkinDef *own = ShownSkin(0), *other = ShownSkin(1);
  if (own && other) m_camera->Reframe(own->spriteSizeForCamera, other->spriteSizeForCamera);
}

// --- Trainers ---

Task<> BattleView::DressTrainer(Ref<Player> player) {
  Character& trainer = TrainerOf(player->TeamNumber() == Player::LocalPlayerTeam() ? 0 : 1);
  trainer.object->Get<CharacterAnimation>()->AllowWalkAnimation = true;
  BotVisualsGenerator::Look look = LookOf(*player);
  return trainer.Initialize(std::move(look.Skin), std::move(look.Outfit));
}

void BattleView::OnStateEntered(StateTags state, MonsterController& monster) {
  if (state == StateTags::CAST) SideOf(monster).trainer->PlayAnimation("BattleCommand" + std::to_string(Random().Whole(1, 3)));
}

// --- The battle's course ---

void BattleView::OnStateChanged(BattleStates state) {
  LogInfo("OnBattleStateChanged: {} => {}", NameOf(state), m_battle->TimeInCurrentState());
  if (state == BattleStates::INBATTLE) {
    PlayBattleSound("CountdownGo");
    HurryAtTheEnd();
  }
  if (state == BattleStates::AFTERMATCH) OnBattleEnded();
  if (m_hasMonsterViews) m_cinematics->OnStateChanged(state, 0);
}

/// A client that comes in the middle of this state hasn't heard how it began.
void BattleView::JoinLate() {
  if (m_battle->CurrentState() == BattleStates::INBATTLE) HurryAtTheEnd();
  if (m_battle->CurrentState() == BattleStates::AFTERMATCH) OnBattleEnded();
}

/// When the clock turns red, the music gets faster and half a tone higher.
void BattleView::HurryAtTheEnd() {
  constexpr float hurried = 1.0595f;
  world().After(*object, std::max(m_battle->SecondsUntilLate(), 0.f), [this] {
    if (battleMusic) battleMusic->pitch = hurried;
  });
}

void BattleView::OnBattleEnded() {
  std::optional<BattleResult> result = m_battle->CurrentBattleResult();
  bool isDraw = result.value_or(BattleResult::Draw) == BattleResult::Draw;
  bool won = Battle::IsWinner(Player::LocalPlayerTeam(), result);
  AudioManager& audio = AudioManager::Instance();
  audio.FadeOutAudioSource(battleMusic, 0.5f);
  audio.PlayOneShot(won ? "BattleVictory" : isDraw ? "BattleDraw" : "BattleDefeat");
  constexpr float fanfareSeconds = 2.8f;
  world().After(*object, fanfareSeconds, [this] {
    if (!m_isLeft) battleMusic = AudioManager::Instance().PlayLoop("AfterBattle", object);
  });
  AnalyticsEvents().BattleFinished(won);
  for (Side& side : m_sides) side.pivot->Get<FXController>()->StopActiveSkillFX();
  object->Get<BattleEffects>()->Clear();
  ShowResults();
}

void BattleView::Leave() {
  m_isLeft = true;
  AudioManager::Instance().FadeOutAudioSource(battleMusic, 0.5f);
}

void BattleView::ShowResults() {
  std::optional<BattleResult> result = m_battle->CurrentBattleResult();
  bool isDraw = result.value_or(BattleResult::Draw) == BattleResult::Draw;
  bool won = Battle::IsWinner(Player::LocalPlayerTeam(), result);
  if (m_sides[0].view) m_sides[0].view->figure().SetOrientation(SpriteOrientation::FRONT);  // it turns to the player
  for (size_t i = 0; i < 2; i++)
    if (m_sides[i].view) m_sides[i].view->ShowResult(won == (i == 0), isDraw);
}
