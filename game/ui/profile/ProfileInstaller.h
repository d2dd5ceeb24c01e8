#pragma once
#include "game/base/Contexts.h"

/// Creates what the screens for the ranking, profiles, news and options need.
class ProfileInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  COMPONENT(ProfileInstaller, InstallerBase)
};
