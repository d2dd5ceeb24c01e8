#pragma once
#include <memory>

#include "game/base/Contexts.h"
#include "game/ui/framework/registry/ScreenRegistry.h"
#include "game/ui/framework/screens/ScreenContracts.h"

/// The last installer of a sample menu: every registered screen has its sample data before the first of them opens.
class SampleInstaller : public InstallerBase {
 public:
  void InjectAll(Injector& injector) override;

 private:
  std::unique_ptr<SampleData> m_samples;
  COMPONENT(SampleInstaller, InstallerBase)
};

/// Shows screens without the game: the permanent layer, and a menu of a template. For tests, checks and the gallery.
class SampleMenu {
 public:
  /// Makes the framework's classes, the content and the sounds known, once a process.
  static void Prepare();
  /// The project's context is that of "SampleProjectContext" from now on, unless there is one already.
  static void ProvideContext();

  explicit SampleMenu(const std::string& menu = "SampleMenu");
  ~SampleMenu();

  /// With its own sample data once more, as another screen's may stand in for the same service; done when it is there.
  Task<Ref<IScreen>> Open(std::string address);
  /// The same for tests: runs frames until it has opened. Throws when it doesn't.
  Object& Show(std::string address);
  Task<> CloseAll();
  Injector& injector() const;
  IScreenManager& manager() const { return *injector().Get<IScreenManager>(); }
  IPopupManager& popups() const { return *injector().Get<IPopupManager>(); }
  Object& menu() const { return *m_menu; }

 private:
  Ref<Object> m_menu;
  std::unique_ptr<SampleData> m_sample;
};
