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

/// The root of every arena. It shows the battle's monsters, and has its camera, music and sounds. The player's side is always the
/// near one: for the second team the whole arena is turned round.
class BattleView : public Component, public IBattleView {
 public:
  Signal<> OnMonsterViewsSpawned;
  Signal<> OnTrainersShouldRelocate;

  /// Null until the battle has been found.
  Battle* battle() const { return m_battle.Get(); }
  bool HasMonsterViews() const { return m_hasMonsterViews; }
  /// Null until it has been made.
  BattleMonsterView* ViewOf(const MonsterController& monster) const;
  /// Side 0 is the player's. Null while there is no monster.
  const MonsterSkinDef* ShownSkin(size_t side) const;
  Character& TrainerOf(size_t side) const { return *m_sides[side].trainer; }
  BattleCameraController& camera() const { return *m_camera; }
  /// Shows the place where the player can drop a monster of the bench.
  void ShowDropPlace(bool on) { m_dropPlace->SetActive(on); }
  /// Fades the music out. If the scene's end cut it off, one would hear a click.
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
    Ref<Object> pivot;  // where its monster stands when it is idle
    Ref<Character> trainer;
    Ref<BattleMonsterView> view;
    MonsterSkinData skin;  // of the monster that is shown or being loaded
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
  /// Lets the monsters cheer or mourn. Also called when a monster's figure is ready only after the end.
  void ShowResults();

  Ref<Battle> m_battle;
  std::array<Side, 2> m_sides;  // the first one is the player's
  Ref<Object> m_near, m_far;
  Ref<Character> m_nearTrainer, m_farTrainer;
  Ref<Object> m_dropPlace;
  Ref<BattleCameraController> m_camera;
  Ref<BattleCinematics> m_cinematics;
  Ref<Source> battleMusic;
  bool m_isLeft = false;
  std::vector<Asset<Sound>> m_music;  // for each theme its beginning and then its loop; they are loaded with the arena
  Template m_arrivalFX, m_defeatFX;   // each placed effect is removed after three seconds
  Colour monsterLight;                // the colour of the light on the monsters, for example at night
  bool m_hasBegun = false;
  bool m_hasMonsterViews = false;
  COMPONENT(BattleView, Component,
            FIELDS(monsterLight) NAMED(m_near, "nearSide") NAMED(m_far, "farSide") NAMED(m_nearTrainer, "nearTrainer")
                NAMED(m_farTrainer, "farTrainer") NAMED(m_dropPlace, "dropPlace") NAMED(m_camera, "camera")
                    NAMED(m_cinematics, "cinematics") NAMED(m_music, "music") NAMED(m_arrivalFX, "arrival")
                        NAMED(m_defeatFX, "defeat"))
};
