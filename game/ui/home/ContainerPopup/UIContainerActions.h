#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/data/Containers.h"
#include "game/ui/framework/prices/UIPriceTag.h"

/// The buttons for a chest or an egg in its popup: begin to unlock it, pay gems so as not to wait, or open it.
class UIContainerActions : public Component {
 public:
  Signal<> OnUnlock, OnAccelerate, OnOpen;  // the player's choice; OnAccelerate is only sent if the player can pay
  void UnlockContainer() { Choose(OnUnlock); }
  void AccelerateContainer() {
    if (!m_isBusy && m_accelerationPrice->CanPay()) Choose(OnAccelerate);
  }
  void OpenContainer() { Choose(OnOpen); }

  void Begin(const std::string& name, Asset<Sprite> picture);
  /// Call this in each frame. `left` is the time until it is unlocked, or the whole time if that hasn't begun.
  void Show(ContainerState state, bool isOtherUnlocking, TimeSpan left, int price);
  /// After a choice nothing can be pressed until the answer has come.
  void SetBusy(bool busy);
  bool isBusy() const { return m_isBusy; }

 private:
  void Choose(Signal<>& choice);
  Ref<Label> m_containerNameText, m_timerInButtonToUnlock, m_timerToUnlock;
  Ref<UIPriceTag> m_accelerationPrice;
  Ref<Image> m_sprite;
  Ref<Object> m_unlockPanel, m_acceleratePanel, m_openNowPanel, m_cantUnlockYetPanel;
  Ref<Object> m_loadingEffect, m_closePanelbutton;
  bool m_isBusy = false;
  int m_price = 0;  // the price that is visible
  COMPONENT(UIContainerActions, Component,
            FIELDS(m_containerNameText, m_timerInButtonToUnlock, m_timerToUnlock, m_accelerationPrice, m_sprite, m_unlockPanel,
                   m_acceleratePanel, m_openNowPanel, m_cantUnlockYetPanel, m_loadingEffect, m_closePanelbutton)
                CALLS(UnlockContainer, AccelerateContainer, OpenContainer))
};
