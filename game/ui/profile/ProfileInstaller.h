#pragma once
#include "game/base/Contexts.h"

/// What the ranking, the profile, the news and the options ask, and what they open each other with.
class ProfileInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  COMPONENT(ProfileInstaller, InstallerBase)
};
