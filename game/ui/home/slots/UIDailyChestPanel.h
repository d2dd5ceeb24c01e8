#pragma once
#include "engine/animation/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/base/AudioManager.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/contracts/IGiftService.h"
#include "game/contracts/IPushNotificationService.h"
#include "game/contracts/IRewardEventQueue.h"
#include "game/data/UserData.h"

/// The daily chest, which opens after a number of knock-outs. When its time has come, it asks the backend for the next one.
class UIDailyChestPanel : public Component {
 public:
  enum class States { None, Unavailable, Empty, Locked, Unlocked };

  /// Leaves out knock-outs that are still flying to this panel.
  void Initialize() {
    UpdateValues(m_userData->DailyKillsCount - m_rewards->Pending(PlayerDataChangedEvent::DataType::DAILY_KO));
  }
  /// Shows the panel as it is after so many knock-outs.
  void UpdateValues(int koCountOverride);
  /// Adds knock-outs one after another.
  void AddKOs(int initialValue, int amount);
  Object& KoIcon() const { return *m_koIcon; }
  void OnClick();

 protected:
  void OnCreate() override;
  void OnUpdate(float) override;

 private:
  Object* ViewOf(States state) const;
  void Enter(States state);
  void UpdateKoCounterBar(int koCount);
  void ShowTimeLeft();
  TimeSpan TimeLeft() const;
  Task<> RequestDailyChest();
  Task<> RequestStackedChest();

  Ref<Object> m_emptyStatePanel, m_lockedStatePanel, m_unlockedStatePanel, m_unavailableStatePanel;
  Ref<Object> m_koIcon;
  std::shared_ptr<ChestData> m_chestData;  // null if there is no daily chest now
  int m_localKoCount = 0;
  States m_currentState = States::None, m_nextState = States::None;
  bool m_requestInProgress = false, m_stackedRequestInProgress = false;
  double m_nextTexts = 0;
  Tween m_counting;
  Ref<UserData> m_userData;
  Ref<IGiftService> m_gifts;
  Ref<IGameUIFacade> m_gameUI;
  Ref<IPushNotificationService> m_pushNotificationService;
  Ref<IRewardEventQueue> m_rewards;
  Ref<AudioManager> m_audio;
  COMPONENT(UIDailyChestPanel, Component,
            FIELDS(m_emptyStatePanel, m_lockedStatePanel, m_unlockedStatePanel, m_unavailableStatePanel, m_koIcon)
                INJECTED(m_userData, m_gifts, m_gameUI, m_pushNotificationService, m_rewards, m_audio) CALLS(OnClick))
};
