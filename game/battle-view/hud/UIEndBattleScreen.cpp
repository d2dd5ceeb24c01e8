#include "game/battle-view/hud/UIEndBattleScreen.h"

#include <algorithm>

#include "engine/assets/AssetStore.h"
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "game/base/AudioManager.h"
#include "game/base/Contexts.h"
#include "game/base/RankIconImagesLoader.h"
#include "game/battle/Battle.h"
#include "game/battle/Player.h"
#include "game/contracts/IRewardEventQueue.h"
#include "game/data/GameDataLookups.h"
#include "game/data/GameDataManager.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"
#include "game/data/UnseenBattle.h"

namespace {
/// With all places taken, a victory brings no chest, and the player must be told why.
bool HasNoRoomForChests() {
  constexpr int places = 3;  // the home screen's places for chests
  Ref<UserData> user = ProjectContext::Find<UserData>();
  return user && std::ranges::count(user->Chests, ChestType::Battle, [](auto& chest) { return chest->Type; }) >= places;
}
}  // namespace

void UIEndBattleScreen::Initialize(Battle& battle, Player& player, Player& opponent) {
  m_player->Initialize(player);
  m_enemy->Initialize(opponent);
  playerCounter->Initialize(player);
  opponentCounter->Initialize(opponent);
  std::optional<BattleResult> result = battle.CurrentBattleResult();
  bool isDraw = result.value_or(BattleResult::Draw) == BattleResult::Draw;
  bool won = Battle::IsWinner(player.TeamNumber(), result);
  m_playerWinnerTag->SetActive(won);
  m_enemyWinnerTag->SetActive(!won && !isDraw);
  m_drawTag->SetActive(isDraw);
  m_rays->SetActive(won);
  for (const Ref<Object>& panel : {m_FameGainPanel, m_goldRewardPanel, m_chestRewardPanel}) panel->SetActive(false);
  if (battle.receivedReward && !isDraw) {
    ShowRewards(*battle.receivedReward, won);
    int gain = battle.receivedReward->famePoints;
    ShowNewRank(player.PlayerFame, player.PlayerFame + (won ? gain : -gain));
  }
  if (battle.receivedReward) QueueEffects(*battle.receivedReward);
  UnseenBattle::Forget();
  m_reason->object->SetActive(!won && !isDraw && m_reason->Show(player.mMonstersAlive > 0));
  bool isBare = !m_reason->object->activeSelf() && !m_FameGainPanel->activeSelf() && !m_goldRewardPanel->activeSelf() &&
                !m_chestRewardPanel->activeSelf();
  if (isBare) m_board->rect()->SetSize({m_board->rect()->width(), bareHeight});
  object->SetActive(true);
  object->Get<ClipPlayer>()->Play("Open");
}

void UIEndBattleScreen::ShowRewards(const BattleRewardData& reward, bool won) {
  m_FameGainPanel->SetActive(reward.famePoints != 0);
  m_FameGain->SetText((won ? "<color=white>+" : "<color=#ff5d5d>-") + std::to_string(reward.famePoints) + "</color>");
  if (!won) return;
  m_goldRewardPanel->SetActive(reward.gold > 0);
  m_goldReward->SetText(std::to_string(reward.gold));
  const ChestDef* chest = reward.ContainsChest() ? Tables().ChestDefs[reward.chestId] : nullptr;
  if (reward.ContainsChest() && !chest) LogError("The battle's reward names the unknown chest {}", reward.chestId);
  bool hasNoRoom = reward.gold > 0 && !reward.ContainsChest() && HasNoRoomForChests();  // a friendly battle brings no gold either
  m_chestRewardPanel->SetActive(chest || hasNoRoom);
  if (hasNoRoom) {
    m_chestReward->SetText(GetLocalizedValue("battle_no_room"));
    m_chestImage->SetSprite(Assets().Now<Sprite>("frames/chest_missing"));
  }
  if (!chest) return;
  m_chestReward->SetText(GetLocalizedValue(chest->chestName));
  m_chestImage->SetSprite(GetSpriteForChest(chest->sprite));
}

void UIEndBattleScreen::ShowNewRank(int fameBefore, int fame) {
  constexpr float fanfareSeconds = 2.8f;
  VisualRank before = GetVisualRankFromFame(fameBefore), now = GetVisualRankFromFame(std::max(0, fame));
  if (now == before) return;
  m_FameGainPanel->Find("Picture")->Get<Image>()->SetSprite(RankIconImagesLoader::LoadRankSprite(int(now), RankIconSize::BIG));
  const char* sound = now > before ? "RankReached" : "RankLost";
  world().After(*object, fanfareSeconds, [sound] { AudioManager::Instance().PlayOneShot(sound); });
}

/// The menu shows these rewards later. Its counters begin at the values from before the battle.
void UIEndBattleScreen::QueueEffects(const BattleRewardData& reward) {
  Ref<IRewardEventQueue> queue = ProjectContext::Find<IRewardEventQueue>();
  Ref<UserData> user = ProjectContext::Find<UserData>();
  if (!queue || !user) return;
  using Type = PlayerDataChangedEvent::DataType;
  queue->PushEvent(
      {.type = Type::DAILY_KO, .prevValue = user->DailyKillsCount, .changedAmount = reward.koCount, .fromBattle = true});
  queue->PushEvent({.type = Type::GOLD, .prevValue = user->Gold(), .changedAmount = reward.gold, .fromBattle = true});
}
