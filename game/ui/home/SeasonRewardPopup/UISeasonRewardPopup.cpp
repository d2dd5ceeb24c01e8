#include "game/ui/home/SeasonRewardPopup/UISeasonRewardPopup.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "game/base/AudioManager.h"
#include "game/data/GameIcons.h"

Task<> UISeasonRewardPopup::OnOpen() {
  const SeasonEndRewardMessage& message = m_model->SeasonEndMessage;
  m_callback = std::exchange(m_model->Callback, {});
  m_isOpened = false;
  m_chestData = m_userData->FindChest(message.ItemInstanceID);
  if (!m_chestData) {
    LogError("[UISeasonRewardPopup] Chest not found in user inventory");
    TriggerClose();
    return DoneTask();
  }
  m_audio->PlayOneShot("RankReached", 1, true);
  itemSprite->SetSprite(GetSpriteForChest(m_chestData->ChestDef->sprite));
  bool hasTrophy = message.PositionInRank > 0 && message.PositionInRank <= int(trophies.size());
  trophySprite->object->SetActive(hasTrophy);
  if (hasTrophy) trophySprite->SetSprite(trophies[size_t(message.PositionInRank) - 1]);
  rankText->SetText(FormatText("#{0}", message.PositionInRank));
  prevFameText->SetText(FormatText("<sprite=\"ui_icons\" index=2> {0}", FormatNumber(message.PreviousFame, "#,0", ' ')));
  curFameText->SetText(FormatText("<sprite=\"ui_icons\" index=2> {0}", FormatNumber(message.CovertedFame, "#,0", ' ')));
  return DoneTask();
}

void UISeasonRewardPopup::OpenButtonOnClick() {
  Ref<UISeasonRewardPopup> self = this;
  auto opened = [self](bool success) {
    if (self) self->CloseAfterChest(success).Forget();
  };
  m_uiFacade->OpenChestRewardWindow(m_chestData, {}, itemSprite->object, opened, true);
}

Task<> UISeasonRewardPopup::CloseAfterChest(bool success) {
  m_isOpened = success;
  co_await Close();
}

/// Calls back after the popup has closed, even if the player hasn't opened the chest.
void UISeasonRewardPopup::OnClose() {
  Post(Ref<UISeasonRewardPopup>(this), [](UISeasonRewardPopup& popup) {
    if (auto callback = std::exchange(popup.m_callback, {})) callback(popup.m_isOpened);
  });
}
