#pragma once
#include <map>

#include "engine/base/Turns.h"
#include "game/base/Injector.h"
#include "game/ui/framework/screens/RemovableStack.h"
#include "game/ui/framework/screens/ScreenContracts.h"

/// Opens popups above everything else in its scene. They form a stack, and the last one is on top.
class PopupManager : public Owner, public IPopupManager, public IScreenListener {
 public:
  using Interfaces = Implements<IPopupManager, IScreenListener>;
  explicit PopupManager(Ref<Object> screensRoot) : m_screensRoot(screensRoot) {}

  Task<Ref<IScreen>> OpenPopup(std::string popupAddress) override;
  Task<> OpenPopupInTurn(std::string popupAddress, std::function<void()> fill, std::function<void()> opened) override;
  Task<> ClosePopup(Ref<IScreen> popup) override;
  /// Popups that are still loading won't open any more.
  Task<> CloseAllPopups() override;
  void EnableRendering() override;
  void DisableRendering() override;
  Ref<IScreen> CurrentPopup() const override { return m_currentPopup; }
  Task<> OnScreenClosed(Ref<IScreen> screen) override;

 private:
  Task<> Show(std::string popupAddress);
  void ComeToTheTop(Ref<IScreen> popup);
  Ref<IScreen> Pop();
  /// Finds an open popup by its address. Empty if there is none.
  Ref<IScreen> Find(const std::string& popupAddress) const;

  Ref<Object> m_screensRoot;
  Ref<IScreenCache> m_screenCache;
  Ref<Injector> m_injector;
  Ref<IUserInteractionBlocking> m_userInteractionBlocking;
  RemovableStack<Ref<IScreen>> m_popUps;
  Ref<IScreen> m_currentPopup;
  int m_sweeps = 0;                      // how often CloseAllPopups() was called
  std::map<std::string, Turns> m_turns;  // by the popup's address
  DESCRIBE(PopupManager, Nothing, INJECTED(m_screenCache, m_injector, m_userInteractionBlocking))
};
