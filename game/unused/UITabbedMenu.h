#pragma once
#include "engine/base/Signal.h"
#include "engine/objects/Object.h"
#include "engine/ui/controls/Button.h"

/// A row of buttons, each of which shows one page and hides the others. The shown page's button can't be pressed.
class UITabbedMenu : public Component {
 public:
  Signal<int, int> OnTabChanged;  // previous, current

  /// Collects buttons and tabs, and shows the first one. May be called again.
  void Initialize();
  virtual void ChangeToTab(int index);
  /// Does nothing when there was none.
  void ChangeToPreviousTab();
  void OnButtonClick(int index) { ChangeToTab(index); }
  /// Hides the button of a tab.
  void DisableTab(int index) { ShowButton(index, false); }
  void EnableTab(int index) { ShowButton(index, true); }
  const std::vector<Ref<Object>>& Tabs() const { return m_tabs; }
  int CurrentTab() const { return m_currentTab; }

 protected:
  virtual void OnAwake() {}
  virtual void OnChangedTab(int /*previous*/, int /*current*/) {}
  void OnCreate() override;

 private:
  void Change(int index);
  void ShowButton(int index, bool shown);

  Ref<Object> buttonContainer;
  std::vector<Ref<Object>> extraButtons;
  Ref<Object> tabsContainer;
  std::vector<Ref<Object>> extraTabs;
  int startingTab = 0;
  bool initOnAwake = false;  // off where the menu initializes all tab bars
  int m_currentTab = 0;
  std::vector<int> m_tabsHistory;
  std::vector<Ref<Button>> m_buttons;  // button i belongs to tab i
  std::vector<Ref<Object>> m_tabs;
  COMPONENT(UITabbedMenu, Component,
            FIELDS(OnTabChanged, buttonContainer, extraButtons, tabsContainer, extraTabs, startingTab, initOnAwake)
                CALLS(OnButtonClick, ChangeToPreviousTab))
};

/// A panel that a button opens, and a tap anywhere outside closes.
class UISideMenu : public Component {
 public:
  void Toggle();

 protected:
  void OnUpdate(float) override;

 private:
  double m_showTime = 0;
  COMPONENT(UISideMenu, Component, CALLS(Toggle))
};
