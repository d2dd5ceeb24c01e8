#pragma once
#include "game/base/Contexts.h"
#include "game/ui/framework/layer/GenericDialogModel.h"
#include "game/ui/framework/layer/PopupManager.h"
#include "game/ui/framework/screens/GameUIFacade.h"
#include "game/ui/framework/screens/ScreenCache.h"
#include "game/ui/framework/screens/ScreenNavigation.h"

/// What screens and popups of the menu need to open. It shadows the permanent layer's own there.
class MenuUiInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void BindAll(Injector& injector) override;
  void InjectAll(Injector& injector) override { injector.Inject(*m_popupManager); }

 private:
  Ref<Object> PopupRootTransform;
  Owned<UIResourceManager> m_UIResourceManager;
  Owned<ScreenCache> m_screenCache;
  Owned<PopupManager> m_popupManager;
  COMPONENT(MenuUiInstaller, InstallerBase, FIELDS(PopupRootTransform))
};

/// Gives controllers the navigation of one of the scene's screens.
class UiInstaller : public InstallerBase {
 public:
  void BindAll(Injector& injector) override { injector.Bind(m_screenNavigation.Get()); }

 private:
  Ref<ScreenNavigation> m_screenNavigation;
  COMPONENT(UiInstaller, InstallerBase, NAMED(m_screenNavigation, "ScreenNavigation"))
};

/// One model for each kind of popup that others than its own part of the game open, and the facade that fills them. A part
/// binds what only it needs by an installer of its own.
class UIModelInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void BindAll(Injector& injector) override;

 private:
  Owned<GameUIFacade> m_facade;
  COMPONENT(UIModelInstaller, InstallerBase)
};
