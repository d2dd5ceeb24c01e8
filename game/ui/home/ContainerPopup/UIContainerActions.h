#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/data/Containers.h"
#include "game/ui/framework/prices/UIPriceTag.h"

/// What can be done now with the chest or egg of a popup: start its time, finish it for gems, or open it.
class UIContainerActions : public Component {
 public:
  Signal<> OnUnlock, OnAccelerate, OnOpen;  // the player's choice; an acceleration can be paid
  void UnlockContainer() { Choose(OnUnlock); }
  void AccelerateContainer() {
    if (!m_isBusy && m_accelerationPrice->CanPay()) Choose(OnAccelerate);
  }
  void OpenContainer() { Choose(OnOpen); }

  void Begin(const std::string& name, Asset<Sprite> picture);
  /// Asked every frame. `left` is the full time of one that hasn't started.
  void Show(ContainerState state, bool isOtherUnlocking, TimeSpan left, int price);
  /// From a choice to its answer nothing else can be pressed.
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
  int m_price = 0;  // that shows
  COMPONENT(UIContainerActions, Component,
            FIELDS(m_containerNameText, m_timerInButtonToUnlock, m_timerToUnlock, m_accelerationPrice, m_sprite, m_unlockPanel,
                   m_acceleratePanel, m_openNowPanel, m_cantUnlockYetPanel, m_loadingEffect, m_closePanelbutton)
                CALLS(UnlockContainer, AccelerateContainer, OpenContainer))
};
