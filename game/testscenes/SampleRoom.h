#pragma once
#include "engine/render/world/CameraRig.h"
#include "engine/ui/Canvas.h"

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
