#pragma once
#include "game/contracts/IGameUIFacade.h"
#include "game/contracts/IOpenEggService.h"
#include "game/contracts/IPushNotificationService.h"
#include "game/ui/home/slots/UIContainerSlot.h"

/// The slot in which eggs hatch. Shows the egg that is hatching, or else the oldest one.
class UIEggSlot : public UIContainerSlot {
 public:
  void Initialize();
  const std::shared_ptr<::EggData>& EggData() const { return m_eggData; }
  /// Is sent when the slot begins to show a hatched egg, also if it was hatched from the start.
  Signal<> EggUnlockedEvent;
  void OnClick();

 protected:
  ContainerState CurrentState() const override { return m_eggData ? m_eggData->GetCurrentState() : ContainerState::Empty; }
  Asset<Sprite> Picture() const override;
  void ShowTexts(ContainerState state) override;
  void OnStateChanged(ContainerState state) override;

 private:
  std::shared_ptr<::EggData> EggToShow() const;
  Ref<Label> m_totalUnlockingTime;
  std::shared_ptr<::EggData> m_eggData;  // null if the slot is empty
  Ref<UserData> m_userData;
  Ref<IGameUIFacade> m_uiFacade;
  Ref<IOpenEggService> m_openEggService;
  Ref<IPushNotificationService> m_pushNotificationService;
  COMPONENT(UIEggSlot, UIContainerSlot,
            FIELDS(m_totalUnlockingTime, EggUnlockedEvent)
                INJECTED(m_userData, m_uiFacade, m_openEggService, m_pushNotificationService) CALLS(OnClick))
};
