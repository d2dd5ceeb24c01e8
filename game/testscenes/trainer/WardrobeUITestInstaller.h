#pragma once
#include "game/testscenes/trainer/UITestInstallerBase.h"

/// The wardrobe, which opens anew whenever the skin is another: the key G changes the gender, C the skin's colour.
class WardrobeUITestInstaller : public UITestInstallerBase {
 protected:
  void OnUpdate(float) override;

 private:
  Task<> OpenAgain();
  bool m_isOpening = false;
  COMPONENT(WardrobeUITestInstaller, UITestInstallerBase)
};
