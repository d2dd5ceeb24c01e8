#pragma once
#include "engine/base/Signal.h"
#include "engine/objects/Object.h"
#include "engine/ui/controls/Button.h"

/// A row of buttons. Each shows its own page and hides the others. The visible page's button can't be pressed.
class UITabbedMenu : public Component {
 public:
  Signal<int, int> OnTabChanged;  // the index of the previous tab, and of the present one

  /// Collects the buttons and pages, and shows the first page. May be called again.
  void Initialize();
  virtual void ChangeToTab(int index);
  /// Does nothing when there was none.
  void ChangeToPreviousTab();
  void OnButtonClick(int index) { ChangeToTab(index); }
  /// Hides a tab's button.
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
  bool initOnAwake = false;  // must be off if the menu calls Initialize() itself
  int m_currentTab = 0;
  std::vector<int> m_tabsHistory;
  std::vector<Ref<Button>> m_buttons;  // each button has the same index as its tab
  std::vector<Ref<Object>> m_tabs;
  COMPONENT(UITabbedMenu, Component,
            FIELDS(OnTabChanged, buttonContainer, extraButtons, tabsContainer, extraTabs, startingTab, initOnAwake)
                CALLS(OnButtonClick, ChangeToPreviousTab))
};

/// A panel that a button opens. A tap anywhere outside closes it.
class UISideMenu : public Component {
 public:
  void Toggle();

 protected:
  void OnUpdate(float) override;

 private:
  double m_showTime = 0;
  COMPONENT(UISideMenu, Component, CALLS(Toggle))
};
