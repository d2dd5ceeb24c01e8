#include "game/unused/UITabbedMenu.h"

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"

namespace {
/// Gives the container's children, and then the others.
std::vector<Ref<Object>> Collect(const Ref<Object>& container, const std::vector<Ref<Object>>& others) {
  std::vector<Ref<Object>> all;
  if (container)
    for (Object* child : container->Children()) all.push_back(child);
  all.insert(all.end(), others.begin(), others.end());
  return all;
}

/// Leaves out objects without a button, as they only decorate the row.
std::vector<Ref<Button>> ButtonsOf(const std::vector<Ref<Object>>& objects) {
  std::vector<Ref<Button>> buttons;
  for (const Ref<Object>& object : objects)
    if (Button* button = object ? object->Get<Button>() : nullptr) buttons.push_back(button);
  return buttons;
}

/// A page with a canvas of its own isn't switched off, so that it keeps its state. Only its canvas is.
void ShowTab(Object& tab, bool shown) {
  if (Canvas* canvas = tab.Get<Canvas>())
    canvas->SetEnabled(shown);
  else
    tab.SetActive(shown);
}
}  // namespace

void UITabbedMenu::OnCreate() {
  if (initOnAwake) Initialize();
  OnAwake();
}

void UITabbedMenu::Initialize() {
  m_tabs = Collect(tabsContainer, extraTabs);
  m_buttons = ButtonsOf(Collect(buttonContainer, extraButtons));
  for (size_t i = 0; i < m_buttons.size(); i++) {
    Signal<>& click = m_buttons[i]->click;
    click.Disconnect(this);  // may still be connected by an earlier call
    click.Connect(this, [this, i] { ChangeToTab(int(i)); });
  }
  ChangeToTab(startingTab);
}

void UITabbedMenu::ChangeToTab(int index) {
  m_tabsHistory.push_back(m_currentTab);
  Change(index);
}

void UITabbedMenu::ChangeToPreviousTab() {
  if (m_tabsHistory.empty()) return;
  int previous = m_tabsHistory.back();
  m_tabsHistory.pop_back();
  Change(previous);
}

void UITabbedMenu::Change(int index) {
  int previous = std::exchange(m_currentTab, index);
  for (size_t i = 0; i < m_tabs.size(); i++) {
    if (m_tabs[i]) ShowTab(*m_tabs[i], int(i) == index);
    if (i < m_buttons.size() && m_buttons[i]) m_buttons[i]->SetInteractable(int(i) != index);
  }
  OnChangedTab(previous, m_currentTab);
  OnTabChanged(previous, m_currentTab);
}

void UITabbedMenu::ShowButton(int index, bool shown) {
  if (index >= 0 && size_t(index) < m_buttons.size())
    m_buttons[size_t(index)]->object->SetActive(shown);
  else
    LogError("[UITabbedMenu] - invalid button index");
}

void UISideMenu::Toggle() {
  object->SetActive(!object->activeSelf());
  if (object->activeSelf()) m_showTime = Time().game;
}

void UISideMenu::OnUpdate(float) {
  constexpr double guard = 0.05;  // in seconds; otherwise the tap that has opened the panel would close it again
  if (Pointer().released && Time().game - m_showTime > guard && !object->rect()->Contains(Pointer().position))
    object->SetActive(false);
}
