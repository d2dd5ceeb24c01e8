#pragma once
#include "engine/render/world/CameraRig.h"
#include "engine/ui/Canvas.h"

/// Puts three monsters beside and half behind their trainer, whatever their sizes, and "Middle" into the middle of them all.
class SampleTeam : public Component {
 public:
  const Vec2& size() const { return m_size; }

 protected:
  void OnStart() override;

 private:
  Vec2 m_size{5, 2.4f};
  COMPONENT(SampleTeam, Component)
};

/// Turns and widens a shot until the team fills one of the rectangles below this object: the one that shows it larger.
class SampleStageRoom : public Component {
 protected:
  void OnUpdate(float) override;

 private:
  Ref<RigCamera> shot;
  Ref<SampleTeam> team;
  COMPONENT(SampleStageRoom, Component, FIELDS(shot, team))
};

/// One of the places of arena/places, for a battle or as the menu's landscape. A prototype: `--place NightMarket` takes another
/// one; in the game it is the arena that the player has reached.
class SamplePlace : public Component {
 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  std::string place = "MeadowRing";
  bool marks = false;  // on the ground, for a battle
  COMPONENT(SamplePlace, Component, FIELDS(place, marks))
};

/// One of the home screen's monsters, in its race's own colours. A prototype: `--team Pyrelion,Mochibun,Maelhound` takes others.
class SampleMonster : public Component {
 protected:
  void OnCreate() override;

 private:
  std::string race = "Emberkit";
  int place = 0;          // in --team
  bool mirrored = false;  // looks to the right
  COMPONENT(SampleMonster, Component, FIELDS(race, place, mirrored))
};
