#pragma once
#include <set>

#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/base/AudioManager.h"
#include "game/base/classes.h"
#include "game/battle-view/BattleView.h"
#include "game/battle-view/classes.h"
#include "game/battle-view/effects/BattleEffects.h"
#include "game/figures/classes.h"
#include "game/figures/monsters/classes.h"
#include "game/ui/framework/classes.h"
#include "localworld/battles/BattleFixture.h"

inline constexpr int claws = 101;  // a skill that any monster may have

/// A battle and the arena that shows it to the player of one side.
struct ArenaTest {
  BattleFixture battle;
  Input input{battle.world};
  Cameras cameras{battle.world};
  Canvases canvases{battle.world, input};
  BattleView* view = nullptr;
  BattleEffects* effects = nullptr;
  std::set<int> landed;         // the ids of the skills that have hit somebody
  std::set<std::string> borne;  // how the buffs look that have begun

  explicit ArenaTest(Combatant ann, Combatant ben, size_t seat = 0) : battle(std::move(ann), std::move(ben)) {
    [[maybe_unused]] static const bool known = Register();
    if (seat == 1) battle.client.Stop(), battle.Enter(battle.client, 1);
    Ref<Object> arena = battle.world.Instantiate(Assets().Now<TemplateData>("arena/Arena"));
    view = arena->Get<BattleView>();
    effects = arena->Get<BattleEffects>();
    EXPECT_TRUE(battle.PassUntil([this] {
      WaitForWorkers();
      return view->HasMonsterViews();
    }));
    for (int i = 0; i < 300; i++) WaitForWorkers(), battle.world.Frame(0.001);  // so that everything is loaded
    for (size_t side : {0, 1}) {
      MonsterController& monster = battle.Seen(battle.monster(side));
      monster.SkillEffectReceivedEvent.Connect(battle.client, [this](MonsterController*, int skill, bool isAffected) {
        if (isAffected) landed.insert(skill);
      });
      monster.BuffAddedEvent.Connect(battle.client, [this](BuffControllerBase& buff) { borne.insert(buff.Def()->fxName); });
    }
  }
  MonsterView& Figure(size_t side) { return view->ViewOf(battle.Seen(battle.monster(side)))->figure(); }
  /// Describes all that is visible or audible and would stay so: one line for each thing.
  std::string Look() {
    Camera& camera = *cameras.main(view->object);
    std::string text = fmt::format("{:.0f} degrees are seen from {}\n", camera.fieldOfView, Place(*camera.object));
    for (size_t side : {0, 1})
      text += fmt::format("monster {} is x{:.2f} as fast, at {}\n", side, Figure(side).GetAnimationSpeed(),
                          Place(*Figure(side).object)) +
              fmt::format("trainer {} is at {}\n", side, Place(*view->TrainerOf(side).object));
    for (Animator* each : battle.world.All<Animator>())
      if (each->object->Below<Renderer>())
        text += fmt::format("{} does {} x{:.2f}\n", each->object->LogName(), each->State().state, each->speed);
    for (SpriteRenderer* each : battle.world.All<SpriteRenderer>()) {
      text += fmt::format("{} is x{:.2f} as large", each->object->LogName(), each->object->transform.scale().y);
      for (auto [name, usual] :
           {std::pair("_Color", Vec4(1)), std::pair("_Alpha", Vec4(1, 0, 0, 0)), std::pair("_OutlineBlend", Vec4(0))})
        text += fmt::format(", {} {}", name, Rounded(each->values.Find(name) ? each->values.Find(name)->number : usual));
      text += "\n";
    }
    for (const std::string& sound : Heard()) text += sound + " is heard\n";
    return text;
  }
  /// The names of all sounds that are playing, except music.
  std::set<std::string> Heard() {
    std::set<std::string> all;
    for (Source* each : battle.world.All<Source>())
      if (each->Playing() && each->sound && !each->object->Above<BattleView>()) all.insert(each->sound->name());
    return all;
  }
  /// The scale of the larger monster. 1 is normal.
  float Largest() { return std::max(Figure(0).object->transform.scale().x, Figure(1).object->transform.scale().x); }
  size_t Shown() const { return effects->pool().CountLent(); }  // the number of effects that are running
  /// Whether both monsters are idle, or the battle is over.
  bool Rests() {
    auto isIdle = [](const MonsterController& monster) { return monster.CurrentStateTag() == StateTags::IDLE; };
    return (isIdle(battle.mine()) && isIdle(battle.theirs())) || !battle.room->battle().IsFighting();
  }
  static std::string Place(const Object& object) { return Rounded(object.transform.position()); }
  /// Where a part of the interface is on the screen.
  static Area AreaOf(const Object& shown) {
    std::array<Vec3, 4> corners = shown.rect()->Corners();
    return {corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y};
  }
  template <class Vector> static std::string Rounded(const Vector& vector) {
    std::string text;
    for (int i = 0; i < vector.length(); i++) text += fmt::format("{}{:.1f}", i ? "," : "", vector[i] + 0.001f);
    return text;
  }

 private:
  static bool Register() {
    RegisterBaseClasses();
    RegisterUiFramework();
    RegisterFigureClasses();
    RegisterMonsterFigures();
    RegisterBattleView();
    AddSounds();
    AudioManager::Instance().Initialize();
    return true;
  }
};
