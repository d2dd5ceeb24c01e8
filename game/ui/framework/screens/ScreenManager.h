#pragma once
#include "game/base/Injector.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/framework/screens/UIResourceManager.h"

class PopupManager;

/// Opens the menu's screens by their paths, and remembers which ones the player has visited.
class ScreenManager : public Component, public IScreenManager, public IScreenListener {
 public:
  static constexpr int order = 10;  // after the root screen
  using Interfaces = Implements<IScreenManager, IScreenListener>;
  /// The player has pressed the phone's "back" on the first screen, from where no way leads back.
  Signal<> OnBackAtFirstScreen;

  Ref<IScreen> RootScreen() const override { return m_rootScreen; }
  Ref<IScreen> CurrentScreen() const override { return m_currentScreen; }
  Task<> FirstScreen() const override { return m_initializationTask; }
  Task<Ref<IScreen>> GoToScreen(std::string path) override;
  Task<> GoToPreviousScreen() override;
  Task<> GoToParentScreen() override;
  void DisableRendering(bool includeRoot) override;
  void EnableRendering(bool includeRoot) override;
  Task<> OnScreenClosed(Ref<IScreen>) override { return DoneTask(); }

 protected:
  void OnCreate() override { m_initializationTask = Initialize(); }
  void OnUpdate(float) override;

 private:
  Task<> Initialize();
  Task<Ref<IScreen>> OpenPath(std::string path);
  void AddToHistory(const std::string& path);
  /// Does what the phone's "back" means now. That is always something that the player could also tap.
  void GoBack();
  /// Gives a screen and its parents.
  std::vector<Ref<IScreen>> ShownScreens(Ref<IScreen> deepest, bool includeRoot) const;

  Ref<PopupManager> m_popupManager;
  Ref<IUserInteractionBlocking> m_userInteractionBlocking;
  Ref<UIResourceManager> m_UIResourceManager;
  Ref<IScreen> m_currentScreen;                  // is the root while another screen opens
  std::vector<std::string> m_navigationHistory;  // absolute paths; the latest is the last
  Ref<Screen> m_rootScreen;
  std::vector<AssetRef<TemplateData>> m_screensToStartLoadingInBackground;
  std::vector<std::string> m_screensToPreload_Address;
  Task<> m_initializationTask;
  COMPONENT(ScreenManager, Component,
            INJECTED(m_popupManager, m_userInteractionBlocking, m_UIResourceManager)
                FIELDS(m_rootScreen, m_screensToStartLoadingInBackground, m_screensToPreload_Address))
};
