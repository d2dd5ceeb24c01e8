#pragma once
#include "engine/animation/ClipPlayer.h"
#include "game/battle-view/hud/UIBattlePlayerInfoPanel.h"
#include "game/battle-view/hud/UIDefeatReason.h"
#include "game/battle-view/hud/UIMonsterCounterPanel.h"

class Battle;
struct BattleRewardData;

/// How the battle ended, and what it brought.
class UIEndBattleScreen : public Component {
 public:
  using Required = Neighbours<ClipPlayer>;
  /// From the fight's first moment on.
  void Watch(Player& player, Player& opponent) { m_reason->Watch(player, opponent); }
  void Initialize(Battle& battle, Player& player, Player& opponent);

 private:
  void ShowRewards(const BattleRewardData& reward, bool won);
  /// One that was reached or lost stands on the fame's tile, and is heard after the fanfare.
  void ShowNewRank(int fameBefore, int fame);
  static void QueueEffects(const BattleRewardData& reward);

  Ref<UIBattlePlayerInfoPanel> m_player, m_enemy;
  Ref<UIMonsterCounterPanel> playerCounter, opponentCounter;
  Ref<Object> m_playerWinnerTag, m_enemyWinnerTag, m_drawTag;
  Ref<Object> m_FameGainPanel, m_goldRewardPanel, m_chestRewardPanel;
  Ref<Label> m_FameGain, m_goldReward, m_chestReward;
  Ref<Image> m_chestImage;
  Ref<UIDefeatReason> m_reason;
  Ref<Object> m_rays;  // behind the winner's banner
  Ref<Object> m_board;
  float bareHeight = 580;  // of the board when nothing was won
  COMPONENT(UIEndBattleScreen, Component,
            FIELDS(playerCounter, opponentCounter, bareHeight) NAMED(m_player, "player") NAMED(m_enemy, "enemy")
                NAMED(m_playerWinnerTag, "playerWinnerTag") NAMED(m_enemyWinnerTag, "enemyWinnerTag") NAMED(m_drawTag, "drawTag")
                    NAMED(m_FameGainPanel, "famePanel") NAMED(m_goldRewardPanel, "goldPanel")
                        NAMED(m_chestRewardPanel, "chestPanel") NAMED(m_FameGain, "fame") NAMED(m_goldReward, "gold")
                            NAMED(m_chestReward, "chest") NAMED(m_chestImage, "chestImage") NAMED(m_reason, "reason")
                                NAMED(m_rays, "rays") NAMED(m_board, "board"))
};
