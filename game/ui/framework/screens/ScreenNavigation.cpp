#include "game/ui/framework/screens/ScreenNavigation.h"

#include "engine/base/Threads.h"

void ScreenNavigation::OnCreate() {
  for (Component* component : object->Components())
    if (auto* screen = dynamic_cast<IScreen*>(component)) m_screen = Ref<IScreen>::FromRaw(screen, component->key());
}

void ScreenNavigation::GoToScreen(std::string screenAddress) {
  Post(m_screenManager, [screenAddress](IScreenManager& manager) { manager.GoToScreen(screenAddress).Forget(); });
}
void ScreenNavigation::GoToPreviousScreen() {
  Post(m_screenManager, [](IScreenManager& manager) { manager.GoToPreviousScreen().Forget(); });
}
void ScreenNavigation::GoToParentScreen() {
  Post(m_screenManager, [](IScreenManager& manager) { manager.GoToParentScreen().Forget(); });
}
void ScreenNavigation::OpenPopup(std::string popupAddress) {
  Post(m_popupManager, [popupAddress](IPopupManager& manager) { manager.OpenPopup(popupAddress).Forget(); });
}
void ScreenNavigation::ClosePopup(Ref<IScreen> popup) {
  Post(m_popupManager, [popup](IPopupManager& manager) { manager.ClosePopup(popup).Forget(); });
}
void ScreenNavigation::CloseThisPopup() {
  Post(m_screen, [](IScreen& screen) { screen.Close().Forget(); });
}
