#pragma once
#include <map>

#include "engine/base/Turns.h"
#include "game/base/Injector.h"
#include "game/ui/framework/screens/RemovableStack.h"
#include "game/ui/framework/screens/ScreenContracts.h"

/// Opens popups over everything else of its context, as a stack.
class PopupManager : public Owner, public IPopupManager, public IScreenListener {
 public:
  using Interfaces = Implements<IPopupManager, IScreenListener>;
  explicit PopupManager(Ref<Object> screensRoot) : m_screensRoot(screensRoot) {}

  Task<Ref<IScreen>> OpenPopup(std::string popupAddress) override;
  Task<> OpenPopupInTurn(std::string popupAddress, std::function<void()> fill, std::function<void()> opened) override;
  Task<> ClosePopup(Ref<IScreen> popup) override;
  /// Those that are still loading never open.
  Task<> CloseAllPopups() override;
  void EnableRendering() override;
  void DisableRendering() override;
  Ref<IScreen> CurrentPopup() const override { return m_currentPopup; }
  Task<> OnScreenClosed(Ref<IScreen> screen) override;

 private:
  Task<> Show(std::string popupAddress);
  void ComeToTheTop(Ref<IScreen> popup);
  Ref<IScreen> Pop();
  /// The open one of that name, or none.
  Ref<IScreen> Find(const std::string& popupAddress) const;

  Ref<Object> m_screensRoot;
  Ref<IScreenCache> m_screenCache;
  Ref<Injector> m_injector;
  Ref<IUserInteractionBlocking> m_userInteractionBlocking;
  RemovableStack<Ref<IScreen>> m_popUps;
  Ref<IScreen> m_currentPopup;
  int m_sweeps = 0;                      // of CloseAllPopups
  std::map<std::string, Turns> m_turns;  // by address
  DESCRIBE(PopupManager, Nothing, INJECTED(m_screenCache, m_injector, m_userInteractionBlocking))
};
