#pragma once
#include "game/ui/framework/layer/PopupManager.h"
#include "game/ui/framework/screens/NullScreenParts.h"

class IPermanentUIManager {
 public:
  virtual ~IPermanentUIManager() = default;
  virtual void Initialize() = 0;
  virtual Task<Ref<IScreen>> OpenPopup(std::string name) = 0;
  /// Does the same as IPopupManager::OpenPopupInTurn().
  virtual Task<> OpenPopupInTurn(std::string name, std::function<void()> fill) = 0;
};

/// Opens popups that any scene may need, and shows toasts and tooltips above all scenes.
class PermanentUIManager : public Owner, public IPermanentUIManager {
 public:
  using Interfaces = Implements<IPermanentUIManager>;
  void Initialize() override;
  Task<Ref<IScreen>> OpenPopup(std::string name) override { return m_popupManager->OpenPopup(std::move(name)); }
  Task<> OpenPopupInTurn(std::string name, std::function<void()> fill) override {
    return m_popupManager->OpenPopupInTurn(std::move(name), std::move(fill), {});
  }
  ::PopupManager& PopupManager() const { return *m_popupManager; }
  NullScreenManager& ScreenManager() const { return *m_screenManager; }

 private:
  Owned<::PopupManager> m_popupManager;
  Owned<NullScreenManager> m_screenManager;
};
