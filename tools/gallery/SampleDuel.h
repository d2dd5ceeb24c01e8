#pragma once
#include "engine/ui/Label.h"
#include "game/battle/Battle.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"
#include "tools/gallery/EffectFilm.h"
#include "tools/gallery/SampleLine.h"

/// A real battle of two monsters in an arena: the rules, a client that sees them, and nobody who plays. The near one does what
/// `--skills Bite,EmberShot` names, one after the other; without it every skill that there is. `--film FOLDER` keeps pictures of
/// it,
/// `--near Thunderox --far Starlet` chooses who fights, `--swap 1` changes the near one a second after it began,
/// `--user far` lets the other one use the skills, `--hud yes` adds the battle's interface.
class SampleDuel : public Component {
 protected:
  void OnCreate() override;
  void OnUpdate(float seconds) override;

 private:
  Task<> Begin();
  void Enter(int side);
  Task<> UseAll();
  Task<> Use(std::shared_ptr<const SkillDef> skill);
  /// Heals both monsters and removes their buffs. The one that will use the skill gets it.
  void Prepare(const SkillDef& skill);
  bool IsCalm() const;
  MonsterController& Monster(size_t side) const { return *m_players[side]->Monster(); }

  Ref<Label> caption;
  std::unique_ptr<SampleLine> m_line;
  Ref<Battle> m_battle;
  std::array<Ref<Player>, 2> m_players;
  size_t m_user = 0;  // the side that uses the skills
  float m_rest = 0;   // seconds that are left for the next step
  std::unique_ptr<EffectFilm> m_film;
  COMPONENT(SampleDuel, Component, FIELDS(caption))
};
