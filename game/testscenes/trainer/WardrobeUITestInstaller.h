#pragma once
#include "game/testscenes/trainer/UITestInstallerBase.h"

/// Shows the wardrobe, and opens it again whenever the trainer's body changes. The key G changes the gender, and C the skin's
/// colour.
class WardrobeUITestInstaller : public UITestInstallerBase {
 protected:
  void OnUpdate(float) override;

 private:
  Task<> OpenAgain();
  bool m_isOpening = false;
  COMPONENT(WardrobeUITestInstaller, UITestInstallerBase)
};
