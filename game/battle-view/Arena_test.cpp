#include "engine/device/Display.h"
#include "game/battle-view/ArenaTest.h"
#include "game/battle-view/effects/SkillFXData.h"
#include "game/battle/BattleEvents.h"

namespace {
/// The lines that only one of the two texts has.
std::string Difference(const std::string& before, const std::string& now) {
  std::string text;
  for (auto& [own, other] : {std::tie(before, now), std::tie(now, before)})
    for (std::string_view line : Split(own, '\n'))
      if (other.find(line) == other.npos) text += (&own == &now ? "now " : "before ") + std::string(line) + "\n";
  return text;
}

constexpr int health = 110;  // so few that each blow is a heavy one, and shakes the camera

/// Looks at every frame: what happens to a monster must show at this monster, and a shot on its way from one to the other.
class Onlooker : public Owner {
 public:
  Onlooker(ArenaTest& arena, const SkillDef& skill) : m_arena(arena) {
    const BuffDef* buff = Tables().BuffDefs[skill.buffDebuff()];
    bool ragesOn = skill.isTurbo && buff && !buff->isDebuff;  // it strikes later, and not where its buff is
    for (size_t side : {0, 1}) {
      MonsterController& monster = Seen(side);
      monster.OnStateChangedEvent.Connect(this, [this, side](StateTags state, MonsterController&) {
        if (state == StateTags::CAST) m_news.push_back({side, "casts"});
      });
      if (ragesOn) continue;
      monster.SkillEffectReceivedEvent.Connect(this, [this, side, &monster](MonsterController* by, int, bool isAffected) {
        if (isAffected && by != &monster) m_news.push_back({side, "is struck"});
      });
      monster.BuffAddedEvent.Connect(this, [this, side](BuffControllerBase& added) {
        m_news.push_back({side, "bears " + added.Def()->name, !added.Def()->isDebuff});
      });
    }
    arena.battle.world.At(Phase::EndOfFrame).Connect(this, &Onlooker::Look);
  }
  ~Onlooker() override { EXPECT_EQ(m_faults, std::set<std::string>()); }

 private:
  struct News {
    size_t side;
    std::string what;
    bool staysWithIt = false;  // whether all that shows it goes where the monster goes
  };
  struct Shot {
    Vec3 place;
    size_t caster;
    bool fliesAcross;  // from one monster to the other
  };
  MonsterController& Seen(size_t side) const { return m_arena.battle.Seen(m_arena.battle.monster(side)); }
  Vec3 PlaceOf(size_t side) const { return m_arena.Figure(side).object->transform.position(); }
  /// Whether a part of this effect is where the monster is.
  bool IsAt(const PooledEffect& effect, size_t side) const {
    const BattleEntity& body = Seen(side).Body().Box();
    return std::ranges::any_of(effect.object->AllBelow<Renderer>(), [&](Renderer* part) {
      Vec3 away = glm::abs(part->object->transform.position() - PlaceOf(side));
      return away.x <= body.GetWidth() / 2 && away.z <= body.GetDepth() / 2;
    });
  }
  bool IsNearer(Vec3 place, size_t side) const {
    return glm::distance(place, PlaceOf(side)) < glm::distance(place, PlaceOf(1 - side));
  }
  void Look() {
    std::vector<PooledEffect*> shown = m_arena.effects->object->AllBelow<PooledEffect>();
    std::erase_if(m_staying, [&](auto& each) { return !std::ranges::count(shown, each.first); });
    for (const News& news : std::exchange(m_news, {})) {
      bool isShown = false;
      for (PooledEffect* each : shown) {
        if (m_shown.contains(each) || !IsAt(*each, news.side)) continue;
        isShown = true;
        bool isLarge = each->object->transform.scale().y > 1.5f * m_arena.Figure(news.side).bounds().size().y;
        if (isLarge) m_faults.insert(each->object->name + " is far too large");
        if (news.staysWithIt) m_staying[each] = news.side;
      }
      if (!isShown) m_faults.insert(fmt::format("nothing shows that {} {}", news.side, news.what));
    }
    for (auto& [effect, side] : m_staying)
      if (!IsAt(*effect, side)) m_faults.insert(fmt::format("{} doesn't follow {}", effect->object->name, side));
    m_shown = {shown.begin(), shown.end()};
    LookForShots();
  }
  void LookForShots() {
    std::map<int, Shot> shots;
    for (auto& each : m_arena.view->battle()->Projectiles()) {
      MovementType movement = each->GetMovementType();
      bool fliesAcross = movement == MovementType::Projectile && each->Direction.y == 0;
      Shot& shot = shots[each->EntityId()] = {each->Position(), each->CasterMonster == &Seen(0) ? 0u : 1u, fliesAcross};
      bool isNew = !m_shots.contains(each->EntityId()), isFlat = movement == MovementType::Explosion;
      if (isNew && fliesAcross && !IsNearer(shot.place, shot.caster)) m_faults.insert("a shot doesn't begin at its caster");
      float way = glm::distance(shot.place, isNew ? each->InitialPosition : m_shots[each->EntityId()].place) + 0.01f;
      bool isSeen = std::ranges::any_of(m_shown, [&](PooledEffect* effect) {
        Vec3 away = effect->object->transform.position() - shot.place;
        return effect->object->Below<Renderer>() && glm::length(isFlat ? Vec3(away.x, 0, away.z) : away) <= way;
      });
      if (!isSeen) m_faults.insert("a shot isn't seen where it is");
    }
    for (auto& [id, shot] : m_shots)
      if (shot.fliesAcross && !shots.contains(id) && IsNearer(shot.place, shot.caster))
        m_faults.insert("a shot ends at its caster");
    m_shots = std::move(shots);
  }

  ArenaTest& m_arena;
  std::vector<News> m_news;                   // of this frame
  std::set<PooledEffect*> m_shown;            // in the last frame
  std::map<PooledEffect*, size_t> m_staying;  // what must follow which side's monster
  std::map<int, Shot> m_shots;                // in the last frame
  std::set<std::string> m_faults;
};

std::shared_ptr<MonsterDataInBattle> Fighter(const char* race, int skill) {
  std::shared_ptr<MonsterDataInBattle> made = BattleFixture::Monster(race, {claws, skill});
  made->curHP = made->maxHP = health;
  made->curMP = made->maxMP = 100;
  made->statistics.styleActivated = true;
  return made;
}

/// Gives the skill to both sides, and lets them use it. They also strike, as some skills copy the enemy's, and some buffs must
/// run along.
void ExpectAllAsBefore(ArenaTest& arena, const SkillDef& skill, const std::string& before) {
  SCOPED_TRACE(skill.name);
  BattleFixture& battle = arena.battle;
  for (size_t side : {0, 1}) {
    battle.monster(side).ServerSetMonsterData(Fighter(side == 0 ? "Emberkit" : "Puddlepup", skill.id));
    battle.monster(side).BeginStyle();
  }
  Onlooker onlooker(arena, skill);
  bool isUsed = false;
  std::set<std::string> heard;
  arena.landed.clear(), arena.borne.clear();
  for (auto [side, slot] : {std::pair(0, 1), {1, 0}, {0, 1}, {1, 1}, {1, 0}}) {
    if (!battle.PassUntil([&] { return arena.Rests(); })) return;
    Player& player = battle.room->player(size_t(side));
    for (size_t each : {0, 1}) battle.monster(each).SetHP(health);
    player.Monster()->GainEnergy(*player.Monster()->GetSkill(0), 99);
    bool isTried = slot == 1 && player.UseSkill(1, 1 - side, 0);
    if (!isTried) player.UseSkill(0, 1 - side, 0);
    isUsed |= isTried;
    for (int i = 0; i < 30; i++) {
      battle.Pass(0.1f);
      EXPECT_LT(arena.Largest(), 1.5f);
      heard.merge(arena.Heard());
    }
  }
  auto expectHeard = [&](const std::string& sound) { EXPECT_TRUE(sound.empty() || heard.contains(sound)) << sound; };
  if (isUsed) expectHeard(arena.effects->GetSkillFxByName(skill.fxName)->castEnterSfxRef);
  for (int id : arena.landed)
    expectHeard(arena.effects->GetSkillFxByName(Tables().SkillDefs[id]->fxName)->successExecutionSfxRef);
  for (const std::string& look : arena.borne)
    if (const BuffFXData* buff = arena.effects->GetBuffFxByName(look)) expectHeard(buff->activeEnterSfxRef);
  EXPECT_TRUE(isUsed || skill.name == "Borrow") << "which needs another monster's turbo";
  for (size_t side : {0, 1})
    for (auto& buff : battle.monster(side).Buffs().All()) buff->Stop();
  EXPECT_TRUE(battle.PassUntil([&] { return arena.Rests() && arena.Shown() == 0; })) << arena.Shown() << " effects are left";
  battle.Pass(1);
  if (battle.room->battle().IsFighting()) EXPECT_EQ(Difference(before, arena.Look()), "");
}

/// Tests every `step`-th skill.
void ExpectAnArenaAsBefore(size_t first, size_t step) {
  TestGameData data;
  std::unique_ptr<ArenaTest> arena;
  std::string before;
  size_t seat = 1;
  for (size_t i = first; i < Tables().SkillDefs.AsList().size(); i += step) {
    if (!arena || !arena->battle.room->battle().IsFighting() || arena->battle.room->battle().TimeFought() > 55) {
      arena.reset();
      arena = std::make_unique<ArenaTest>(BattleFixture::Side("Ann", {Fighter("Emberkit", claws)}),
                                          BattleFixture::Side("Ben", {Fighter("Puddlepup", claws)}), seat = 1 - seat);
      arena->battle.Pass(3);
      before = arena->Look();
    }
    ExpectAllAsBefore(*arena, Tables().SkillDefs.AsList()[i], before);
  }
}
}  // namespace

TEST(Arena, ShowsASkillAndIsAsBefore) { ExpectAnArenaAsBefore(6, 8); }  // some of these colour, freeze or confuse
TEST(Arena, LONG_ShowsEverySkillAndIsAsBefore) { ExpectAnArenaAsBefore(0, 1); }

namespace {
/// Whether all of this shows on the screen.
bool IsInPicture(const Camera& camera, const Box& box) {
  for (int corner = 0; corner < 8; corner++) {
    Vec3 point(corner & 1 ? box.low.x : box.high.x, corner & 2 ? box.low.y : box.high.y, corner & 4 ? box.low.z : box.high.z);
    Vec2 place = Vec2(camera.ToScreen(point)) / Vec2(camera.pixelSize());
    if (place != glm::clamp(place, 0.f, 1.f)) return false;
  }
  return true;
}

Combatant Team(std::string name, std::vector<const char*> races) {
  std::vector<std::shared_ptr<MonsterDataInBattle>> monsters;
  for (const char* race : races) monsters.push_back(Fighter(race, claws));
  Combatant team = BattleFixture::Side(std::move(name), monsters);
  team.info.skin.gender = team.info.playerName == "Ann" ? Gender::FEMALE : Gender::MALE;
  return team;
}
}  // namespace

/// On any screen, for each of the two players.
TEST(Arena, ShowsBothMonstersAndTrainersWhoeverFights) {
  TestGameData data;
  size_t seat = 0;
  for (IVec2 screen : {IVec2(2400, 1080), IVec2(1334, 750), IVec2(2048, 1536)}) {
    ArenaTest arena(Team("Ann", {"Emberkit"}), Team("Ben", {"Emberkit"}), seat);
    arena.canvases.SetScreen(screen);
    Display().Report({screen.x, screen.y, false});
    const Camera& camera = *arena.cameras.main(arena.view->object);
    auto away = [&](size_t side) { return camera.ToScreen(arena.Figure(side).object->transform.position()).z; };
    for (const MonsterDef& race : Tables().MonsterDefs.AsList()) {
      SCOPED_TRACE(fmt::format("{} on {} x {}", race.name, screen.x, screen.y));
      for (size_t side : {0, 1}) arena.battle.monster(side).ServerSetMonsterData(Fighter(race.name.c_str(), claws));
      arena.battle.Pass(0.1f);
      for (size_t side : {0, 1})
        BattleEvents().ClientOnMonsterControllerSpawnEnter(arena.battle.Seen(arena.battle.monster(side)));
      ASSERT_TRUE(arena.battle.PassUntil([&] {
        WaitForWorkers();
        return arena.view->ShownSkin(0) && arena.view->ShownSkin(1);
      }));
      arena.battle.Pass(1);
      EXPECT_LT(away(seat), away(1 - seat)) << "the own monster is the near one";
      for (size_t side : {0, 1}) {
        EXPECT_TRUE(IsInPicture(camera, arena.Figure(side).bounds())) << side;
        const Character& trainer = arena.view->TrainerOf(side == seat ? 0 : 1);
        EXPECT_EQ(trainer.Skin().gender, arena.battle.room->player(side).Skin().gender);
        for (Renderer* part : trainer.object->Below<TrainerRig>()->face->AllBelow<Renderer>())
          EXPECT_TRUE(IsInPicture(camera, part->bounds())) << "the trainer of " << side;
      }
    }
    seat = 1 - seat;
  }
  Display().Report({});
}

/// However a monster has come, the arena looks as if it had been there from the beginning.
TEST(Arena, FramesTheMonstersThatFightNow) {
  TestGameData data;
  auto bySize = [](const MonsterDef& race) { return GetSkinDefForSkin(MonsterSkinData(race.ID()))->spriteSizeForCamera; };
  auto [low, high] = std::ranges::minmax(Tables().MonsterDefs.AsList(), {}, bySize);
  const char *small = low.name.c_str(), *large = high.name.c_str();
  std::map<std::pair<const char*, const char*>, std::string> looks;
  for (auto [mine, theirs] : {std::pair(large, large), {large, small}, {small, small}}) {
    ArenaTest arena(Team("Ann", {mine}), Team("Ben", {theirs}));
    arena.battle.Pass(3);
    looks[{mine, theirs}] = arena.Look();
  }
  ArenaTest arena(Team("Ann", {small, large, small}), Team("Ben", {large, small}));
  auto expectAsFromTheStart = [&](const char* mine, const char* theirs) {
    for (int i = 0; i < 6; i++) WaitForWorkers(), arena.battle.Pass(1);
    EXPECT_EQ(Difference(looks[{mine, theirs}], arena.Look()), "") << mine << " " << theirs;
  };
  ASSERT_TRUE(arena.battle.room->player(0).BeginChange(1));
  expectAsFromTheStart(large, large);
  ASSERT_TRUE(arena.battle.room->player(1).BeginChange(1));
  expectAsFromTheStart(large, small);
  arena.battle.mine().SetHP(0);
  expectAsFromTheStart(small, small);
}
