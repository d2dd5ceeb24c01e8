#pragma once
#include "engine/animation/ClipPlayer.h"
#include "game/battle-view/hud/UIBattlePlayerInfoPanel.h"
#include "game/battle-view/hud/UIDefeatReason.h"
#include "game/battle-view/hud/UIMonsterCounterPanel.h"

class Battle;
struct BattleRewardData;

/// Shows how the battle has ended, and what the player gets.
class UIEndBattleScreen : public Component {
 public:
  using Required = Neighbours<ClipPlayer>;
  /// Must be called before the fight begins.
  void Watch(Player& player, Player& opponent) { m_reason->Watch(player, opponent); }
  void Initialize(Battle& battle, Player& player, Player& opponent);

 private:
  void ShowRewards(const BattleRewardData& reward, bool won);
  /// If the player has reached or lost a rank, its picture is shown beside the fame, and a sound is played after the fanfare.
  void ShowNewRank(int fameBefore, int fame);
  static void QueueEffects(const BattleRewardData& reward);

  Ref<UIBattlePlayerInfoPanel> m_player, m_enemy;
  Ref<UIMonsterCounterPanel> playerCounter, opponentCounter;
  Ref<Object> m_playerWinnerTag, m_enemyWinnerTag, m_drawTag;
  Ref<Object> m_FameGainPanel, m_goldRewardPanel, m_chestRewardPanel;
  Ref<Label> m_FameGain, m_goldReward, m_chestReward;
  Ref<Image> m_chestImage;
  Ref<UIDefeatReason> m_reason;
  Ref<Object> m_rays;  // the rays behind the winner's banner
  Ref<Object> m_board;
  float bareHeight = 580;  // the board's height when the player gets nothing
  COMPONENT(UIEndBattleScreen, Component,
            FIELDS(playerCounter, opponentCounter, bareHeight) NAMED(m_player, "player") NAMED(m_enemy, "enemy")
                NAMED(m_playerWinnerTag, "playerWinnerTag") NAMED(m_enemyWinnerTag, "enemyWinnerTag") NAMED(m_drawTag, "drawTag")
                    NAMED(m_FameGainPanel, "famePanel") NAMED(m_goldRewardPanel, "goldPanel")
                        NAMED(m_chestRewardPanel, "chestPanel") NAMED(m_FameGain, "fame") NAMED(m_goldReward, "gold")
                            NAMED(m_chestReward, "chest") NAMED(m_chestImage, "chestImage") NAMED(m_reason, "reason")
                                NAMED(m_rays, "rays") NAMED(m_board, "board"))
};
