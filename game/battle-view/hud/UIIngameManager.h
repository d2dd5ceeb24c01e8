#pragma once
#include "game/battle-view/BattleView.h"
#include "game/battle-view/hud/BattleClocks.h"
#include "game/battle-view/hud/UIDamageInfoManager.h"
#include "game/battle-view/hud/UIEndBattleScreen.h"
#include "game/battle-view/hud/UIMonsterPanel.h"
#include "game/battle-view/hud/UIPlayerHUD.h"

/// The root of a battle's interface. It fills the parts when the monsters are there, and shows what belongs to each state of the
/// battle. It may begin in any state.
class UIIngameManager : public Component {
 public:
  using Required = Neighbours<Canvas>;
  UIPlayerHUD& playerHUD() const { return *m_playerHUD; }
  /// Ends the battle, and goes back to the menu.
  void Stop();

 protected:
  void OnStart() override;
  void OnUpdate(float) override;

 private:
  void Begin();
  void Initialize(Player& player, Player& opponent);
  void OnStateChanged(BattleStates state);
  void ShowEnd();

  Ref<UIPlayerHUD> m_playerHUD;
  Ref<UIMonsterPanel> m_localMonsterPanel, m_enemyMonsterPanel;
  Ref<UIDamageInfoManager> m_localNumbers, m_enemyNumbers;
  std::vector<Ref<UIBattlePlayerInfoPanel>> m_localInfos, m_enemyInfos;
  Ref<UIMonsterCounterPanel> m_localCounter, m_enemyCounter;
  Ref<Object> m_scoreboard, m_versus;  // shown during the fight, and before it
  Ref<UICountdown> m_countdown;
  Ref<UIWaitingForPlayersCountdown> m_waiting, m_away;  // before the fight, and when the opponent's connection breaks in it
  Ref<UIBattleTimer> m_timer;
  Ref<UIConnectionIcon> m_connection;
  Ref<UIEndBattleScreen> m_endBattleScreen;
  Ref<BattleView> m_view;
  Ref<Player> m_player, m_opponent;
  int m_secondsAwaited = -1;  // the last value of the opponent's mSecondsAwaited
  COMPONENT(UIIngameManager, Component,
            NAMED(m_playerHUD, "playerHUD") NAMED(m_localMonsterPanel, "localPanel") NAMED(m_enemyMonsterPanel, "enemyPanel")
                NAMED(m_localNumbers, "localNumbers") NAMED(m_enemyNumbers, "enemyNumbers") NAMED(m_localInfos, "localInfos")
                    NAMED(m_enemyInfos, "enemyInfos") NAMED(m_localCounter, "localCounter") NAMED(m_enemyCounter, "enemyCounter")
                        NAMED(m_scoreboard, "scoreboard") NAMED(m_versus, "versus") NAMED(m_countdown, "countdown")
                            NAMED(m_waiting, "waiting") NAMED(m_away, "away") NAMED(m_timer, "timer")
                                NAMED(m_connection, "connection") NAMED(m_endBattleScreen, "endScreen") CALLS(Stop))
};
