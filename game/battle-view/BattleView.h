#pragma once
#include <array>

#include "engine/audio/Source.h"
#include "engine/base/Turns.h"
#include "engine/objects/TemplateData.h"
#include "game/battle-view/BattleCameraController.h"
#include "game/battle-view/BattleCinematics.h"
#include "game/battle-view/BattleMonsterView.h"
#include "game/battle/BattleRecords.h"
#include "game/figures/trainer/Character.h"

class Battle;
class Player;

/// The root of every arena: shows the battle's monsters, and brings its camera, music and sounds. Its near side is always the
/// player's: for the second team the whole arena turns round.
class BattleView : public Component, public IBattleView {
 public:
  Signal<> OnMonsterViewsSpawned;
  Signal<> OnTrainersShouldRelocate;

  /// None before the battle is there.
  Battle* battle() const { return m_battle.Get(); }
  bool HasMonsterViews() const { return m_hasMonsterViews; }
  /// None while it is being made.
  BattleMonsterView* ViewOf(const MonsterController& monster) const;
  /// Side 0 is the player's. None while no monster is there.
  const MonsterSkinDef* ShownSkin(size_t side) const;
  Character& TrainerOf(size_t side) const { return *m_sides[side].trainer; }
  BattleCameraController& camera() const { return *m_camera; }
  /// Where a monster of the bench may be dropped.
  void ShowDropPlace(bool on) { m_dropPlace->SetActive(on); }
  /// Fades the music out: if the scene's end cut it off, it would click.
  void Leave();

  Ref<IMonsterView> GetMonsterView(const MonsterController& monster) override { return ViewOf(monster); }
  Ref<IFXController> GetFXController(const MonsterController& monster) override;
  Ref<IProjectileView> GetProjectileView(int entityId) override;
  Task<Ref<IMonsterView>> CreateMonsterView(MonsterController& monster, MonsterSkinData skin) override;
  void ReframeCamera() override;
  void RelocateTrainers() override { OnTrainersShouldRelocate(); }

 protected:
  void OnCreate() override;

 private:
  struct Side {
    Ref<Object> pivot;  // where its monster stands at home
    Ref<Character> trainer;
    Ref<BattleMonsterView> view;
    MonsterSkinData skin;  // of the view that is there or on its way
    Latest newest;
  };
  const Side& SideOf(const MonsterController& monster) const;
  Side& SideOf(const MonsterController& monster) { return const_cast<Side&>(std::as_const(*this).SideOf(monster)); }

  void FindBattle();
  Task<> Begin();
  void Listen(MonsterController& monster);
  Task<> ShowMonster(Ref<MonsterController> monster);
  Task<> DressTrainer(Ref<Player> player);
  static Task<> Preload(std::shared_ptr<MonsterDataInBattle> monster);
  void PlaceEffect(const Template& effect, const MonsterController& monster);

  void OnMonsterSpawn(MonsterController& monster);
  void OnMonsterDeath(MonsterController& monster);
  void OnStateEntered(StateTags state, MonsterController& monster);
  void OnDamage(const MonsterController& monster, const DamageEventData& event);
  void HoldStill(float seconds);
  void OnStateChanged(BattleStates state);
  void JoinLate();
  void HurryAtTheEnd();
  void OnBattleEnded();
  /// Monsters cheer or mourn, also one that comes late.
  void ShowResults();

  Ref<Battle> m_battle;
  std::array<Side, 2> m_sides;  // the player's first
  Ref<Object> m_near, m_far;
  Ref<Character> m_nearTrainer, m_farTrainer;
  Ref<Object> m_dropPlace;
  Ref<BattleCameraController> m_camera;
  Ref<BattleCinematics> m_cinematics;
  Ref<Source> battleMusic;
  bool m_isLeft = false;
  std::vector<Asset<Sound>> m_music;  // intros, each with its loop; read with the arena
  Template m_arrivalFX, m_defeatFX;   // they vanish by themselves after a while
  Colour monsterLight;                // on the monsters, as at night
  bool m_hasBegun = false;
  bool m_hasMonsterViews = false;
  COMPONENT(BattleView, Component,
            FIELDS(monsterLight) NAMED(m_near, "nearSide") NAMED(m_far, "farSide") NAMED(m_nearTrainer, "nearTrainer")
                NAMED(m_farTrainer, "farTrainer") NAMED(m_dropPlace, "dropPlace") NAMED(m_camera, "camera")
                    NAMED(m_cinematics, "cinematics") NAMED(m_music, "music") NAMED(m_arrivalFX, "arrival")
                        NAMED(m_defeatFX, "defeat"))
};
