#pragma once
#include "engine/objects/Object.h"
#include "game/data/GameIcons.h"

/// Shows definitions: the heads of monsters in all skins, skills, and texts in all languages.
class SampleLooks : public Component {
 protected:
  void OnCreate() override;

 private:
  Task<> Fill();
  Ref<Object> heads, icons, texts;
  COMPONENT(SampleLooks, Component, FIELDS(heads, icons, texts))
};
