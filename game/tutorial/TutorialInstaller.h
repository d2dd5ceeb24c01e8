#pragma once
#include "game/base/Contexts.h"
#include "game/tutorial/StarterSelectionScreen/UIStarterSelectionModel.h"

/// Binds what the tutorial's screens and states share. It is on the context of each scene with a tutorial.
class TutorialInstaller : public InstallerBase {
 public:
  void CreateAll() override { Provide<UIStarterSelectionModel>(); }
  COMPONENT(TutorialInstaller, InstallerBase)
};
