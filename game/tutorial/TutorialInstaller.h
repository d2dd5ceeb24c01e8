#pragma once
#include "game/base/Contexts.h"

/// What the tutorial's screens and states share. On the context of each scene with a tutorial.
class TutorialInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  COMPONENT(TutorialInstaller, InstallerBase)
};
