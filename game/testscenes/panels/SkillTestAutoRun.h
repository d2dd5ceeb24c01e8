#pragma once
#include "engine/objects/Object.h"

/// Marks the scene in which skills are tried.
class SkillTestAutoRun : public Component {
  COMPONENT(SkillTestAutoRun, Component)
};
