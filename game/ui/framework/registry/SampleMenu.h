#pragma once
#include <memory>

#include "game/base/Contexts.h"
#include "game/ui/framework/registry/ScreenRegistry.h"
#include "game/ui/framework/screens/ScreenContracts.h"

/// Gives every registered screen its sample data, before the first of them opens. It must be the last installer of a sample menu.
class SampleInstaller : public InstallerBase {
 public:
  void InjectAll(Injector& injector) override;

 private:
  std::unique_ptr<SampleData> m_samples;
  COMPONENT(SampleInstaller, InstallerBase)
};

/// Shows screens without the game, in a menu that a template describes. Tests, checks and the gallery use this.
class SampleMenu {
 public:
  /// Registers the framework's classes, the content and the sounds. Only the first call has an effect.
  static void Prepare();
  /// Creates the project's context from the template "SampleProjectContext", unless there is one already.
  static void ProvideContext();

  explicit SampleMenu(const std::string& menu = "SampleMenu");
  ~SampleMenu();

  /// Opens a screen, and ends when it is there. It gets its own sample data again, as another screen's may have replaced a
  /// service.
  Task<Ref<IScreen>> Open(std::string address);
  /// Does the same for tests: runs frames until the screen has opened. Throws if it doesn't.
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
