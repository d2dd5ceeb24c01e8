#pragma once
#include "engine/objects/Object.h"
#include "game/data/GameIcons.h"

/// Shows what definitions look like: monsters' heads in their skins, skills, and texts in every language.
class SampleLooks : public Component {
 protected:
  void OnCreate() override;

 private:
  Task<> Fill();
  Ref<Object> heads, icons, texts;
  COMPONENT(SampleLooks, Component, FIELDS(heads, icons, texts))
};
