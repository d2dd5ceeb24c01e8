#pragma once
#include "game/base/Contexts.h"
#include "game/ui/framework/layer/GenericDialogModel.h"
#include "game/ui/framework/layer/PopupManager.h"
#include "game/ui/framework/screens/ScreenCache.h"
#include "game/ui/framework/screens/ScreenNavigation.h"

/// Creates what the menu's screens and popups need to open. In the menu this replaces what PermanentUIInstaller has created.
class MenuUiInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void BindAll(Injector& injector) override;

 private:
  Ref<Object> PopupRootTransform;
  COMPONENT(MenuUiInstaller, InstallerBase, FIELDS(PopupRootTransform))
};

/// Lets controllers use the ScreenNavigation of one of the scene's screens.
class UiInstaller : public InstallerBase {
 public:
  void BindAll(Injector& injector) override { injector.Bind(m_screenNavigation.Get()); }

 private:
  Ref<ScreenNavigation> m_screenNavigation;
  COMPONENT(UiInstaller, InstallerBase, NAMED(m_screenNavigation, "ScreenNavigation"))
};

/// Creates the models for popups that any part of the game may open, and the facade that fills them. Models that only one part
/// needs are created by that part's own installer.
class UIModelInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void InitializeAll(Injector& injector) override;
  COMPONENT(UIModelInstaller, InstallerBase)
};
