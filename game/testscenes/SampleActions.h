#pragma once
#include "game/ui/framework/layer/GenericDialog.h"
#include "game/ui/framework/layer/Toasts.h"

/// What the buttons of sample screens do: show each part of the permanent layer.
class SampleActions : public Component {
 public:
  void Tell(std::string text) { m_toasts->ShowToast(std::move(text)); }
  void Ask();
  /// Takes a while, behind the loading cover.
  void Buy() { BuySlowly().Forget(); }

 private:
  Task<> BuySlowly();
  Ref<ToastController> m_toasts;
  Ref<GenericDialogController> m_dialogs;
  Ref<ILoadingCover> m_cover;
  Ref<IUserInteractionBlocking> m_blocking;
  COMPONENT(SampleActions, Component, INJECTED(m_toasts, m_dialogs, m_cover, m_blocking) CALLS(Tell, Ask, Buy))
};
