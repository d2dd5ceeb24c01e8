#include "game/battle-view/hud/UIIngameManager.h"

#include "engine/base/Log.h"
#include "game/base/LoadingScreenManager.h"
#include "game/battle/Battle.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/BattleUtils.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"
#include "game/contracts/IGameManager.h"

void UIIngameManager::OnStart() {
  m_view = world().First<BattleView>();
  object->Get<Canvas>()->SetEnabled(false);
  BattleEvents().OutroAnimationFinished.Connect(this, &UIIngameManager::ShowEnd);
  if (m_view->HasMonsterViews())
    Begin();
  else
    m_view->OnMonsterViewsSpawned.Connect(this, &UIIngameManager::Begin);
}

void UIIngameManager::Begin() {
  Player* player = BattleUtils::GetLocalPlayer();
  Battle& battle = *m_view->battle();
  Player* opponent = player ? battle.GetOpponentPlayer(*player) : nullptr;
  if (!opponent || !player->Monster() || !opponent->Monster()) return LogError("A battle without two players can't be shown");
  Initialize(*player, *opponent);
  battle.StateChangedEvent.Connect(this, &UIIngameManager::OnStateChanged);
  OnStateChanged(battle.CurrentState().value_or(BattleStates::INIT));
  if (LoadingScreenManager* loading = LoadingScreenManager::Existing()) loading->Hide();
}

void UIIngameManager::Initialize(Player& player, Player& opponent) {
  m_player = &player;
  m_opponent = &opponent;
  m_playerHUD->Initialize(player);
  m_playerHUD->doubleTapped.Connect(this, [this] { m_localMonsterPanel->attackBar().Complete(); });
  m_playerHUD->teamPopup().dragging.Connect(this, [this](bool on) {
    if (m_view) m_view->ShowDropPlace(on);  // the arena may be gone when a drag ends
  });
  m_localMonsterPanel->Initialize(*player.Monster());
  m_enemyMonsterPanel->Initialize(*opponent.Monster());
  m_localNumbers->Initialize(*player.Monster(), *m_view);
  m_enemyNumbers->Initialize(*opponent.Monster(), *m_view);
  for (const Ref<UIBattlePlayerInfoPanel>& info : m_localInfos) info->Initialize(player);
  for (const Ref<UIBattlePlayerInfoPanel>& info : m_enemyInfos) info->Initialize(opponent);
  m_localCounter->Initialize(player);
  m_enemyCounter->Initialize(opponent);
  m_timer->Initialize(*m_view->battle());
  m_connection->Initialize(*m_view->battle());
  m_endBattleScreen->Watch(player, opponent);
  m_countdown->Initialize(*m_view->battle());
}

void UIIngameManager::OnStateChanged(BattleStates state) {
  bool isFighting = state == BattleStates::INBATTLE, isCounting = state == BattleStates::COUNTDOWN;
  bool isWaiting = state == BattleStates::WAITING_PLAYERS;
  object->Get<Canvas>()->SetEnabled(state >= BattleStates::WAITING_PLAYERS);
  m_waiting->object->SetActive(isWaiting);
  if (isWaiting) m_waiting->Initialize(Battle::WaitingPlayersTimeout - float(m_view->battle()->TimeInCurrentState()));
  m_countdown->object->SetActive(isCounting);
  m_versus->SetActive(isCounting || isWaiting);
  m_scoreboard->SetActive(isCounting || isFighting);
  for (auto& numbers : {m_localNumbers, m_enemyNumbers}) numbers->object->SetActive(state < BattleStates::AFTERMATCH);
  if (!isFighting) return m_playerHUD->Hide();
  m_playerHUD->Show();
  m_playerHUD->OnBattleStarted();
}

/// If the opponent's connection is broken, the player sees for how long the battle waits.
void UIIngameManager::OnUpdate(float) {
  if (!m_opponent) return;
  int seconds = m_view->battle()->IsFighting() ? m_opponent->mSecondsAwaited.Get() : -1;
  if (std::exchange(m_secondsAwaited, seconds) == seconds) return;
  m_away->object->SetActive(seconds >= 0);
  m_away->Initialize(float(seconds));
}

void UIIngameManager::ShowEnd() {
  if (!m_player || !m_opponent) return;
  m_scoreboard->SetActive(false);
  m_endBattleScreen->Initialize(*m_view->battle(), *m_player, *m_opponent);
}

void UIIngameManager::Stop() {
  m_endBattleScreen->object->SetActive(false);
  m_view->Leave();
  TheGameManager().DisconnectGracefully(0.5f);
}
