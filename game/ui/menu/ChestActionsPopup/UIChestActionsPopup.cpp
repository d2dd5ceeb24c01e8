#include "game/ui/menu/ChestActionsPopup/UIChestActionsPopup.h"

#include "engine/base/Log.h"
#include "game/base/DataUtils.h"
#include "game/base/GameEvents.h"
#include "game/data/BackendResults.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"

Task<> UIChestActionsPopup::OnOpen() {
  m_originator = m_uiModel->Originator;
  m_chestData = m_uiModel->ChestData;
  const ChestDef& def = *m_chestData->ChestDef;
  m_chestNameText->SetText(GetLocalizedValue(def.chestName));
  m_chestDescriptionText->SetText(GetLocalizedValue(def.description));
  m_sprite->SetSprite(GetSpriteForChest(def.sprite));
  m_chestGoldRangeText->SetText(FormatText("{0} - {1}", def.gold_Min, def.gold_Max));
  m_chestCandiesRangeText->SetText(def.candy_Min == def.candy_Max ? std::to_string(def.candy_Min)
                                                                  : FormatText("{0} - {1}", def.candy_Min, def.candy_Max));
  SetBusy(false);
  SetState(m_chestData->GetCurrentState());
  return DoneTask();
}

void UIChestActionsPopup::SetState(ContainerState state) {
  m_state = state;
  bool isLocked = state == ContainerState::Locked, mayStart = IsAdChest() || m_userData->ChestUnlocking.empty();
  m_chestUnlockPanel->SetActive(isLocked && mayStart);
  m_cantUnlockYetPanel->SetActive(isLocked && !mayStart);
  m_chestAcceleratePanel->SetActive(state == ContainerState::Unlocking);
  m_chestOpenNowPanel->SetActive(state == ContainerState::Unlocked);
  m_unlockButton->object->SetActive(!IsAdChest());
  m_unlockButtonAd->object->SetActive(IsAdChest());
  if (state == ContainerState::Unlocking) ShowTimer();
  if (state == ContainerState::None) TriggerClose();
}

void UIChestActionsPopup::ShowTimer() {
  int price = m_chestData->CalculateAcceleratePrice();
  m_timerToUnlock->SetText(FormatRushTime(m_chestData->GetTimeLeftToGetAnotherChest()));
  m_accelerationPrice->SetText(std::to_string(price));
  m_chestAcceleratePanel->Below<Button>()->SetInteractable(m_userData->Gems() >= price);
}

void UIChestActionsPopup::OnUpdate(float) {
  if (!m_chestData) return;
  if (IsAdChest()) {
    bool isReady = !m_isBusy && m_ads->IsReady();
    m_unlockButtonAd->SetInteractable(isReady);
    m_unlockLoadingEffect->SetActive(!isReady);
  }
  if (m_state != ContainerState::Unlocking) return;
  if (m_chestData->GetTimeLeftToGetAnotherChest().ticks <= 0)
    SetState(ContainerState::Unlocked);
  else
    ShowTimer();
}

void UIChestActionsPopup::SetBusy(bool busy) {
  m_isBusy = busy;
  m_unlockButton->SetInteractable(!busy);
  m_unlockLoadingEffect->SetActive(busy);
  m_closePanelbutton->SetActive(!busy);
}

Task<> UIChestActionsPopup::Unlock() {
  if (m_isBusy) co_return;
  if (!m_userData->ChestUnlocking.empty()) co_return TriggerClose();  // another one was started meanwhile
  SetBusy(true);
  Task<OpenChestReply> asked = m_openChestService->StartUnlockingChestAsync(m_chestData);
  OpenChestReply reply = co_await asked;
  TriggerClose();
  if (reply.Is(OpenChestResultCode::NOW_UNLOCKING)) {
    LogInfo("chest {} is now unlocking", m_chestData->ItemInstanceId);
    co_return;
  }
  LogError("{}", reply.result ? "Error unlocking chest" : "Error executing unlock chest script");
  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::ONLINESERVICE_LOGIC_ERROR);
}

void UIChestActionsPopup::AccelerateChest() {
  if (m_userData->Gems() >= m_chestData->CalculateAcceleratePrice()) OpenChest();
}

void UIChestActionsPopup::OpenChest() {
  if (std::exchange(m_isBusy, true)) return;
  m_uiFacade->OpenChestRewardWindow(m_chestData, {}, m_originator, {}, true);
  TriggerClose();
}

Task<> UIChestActionsPopup::WatchAd() {
  if (m_isBusy) co_return;
  SetBusy(true);
  Task<RewardedAdResult> watching =
      m_rewardedAdService->OpenAdChest(m_originator ? m_originator->transform.position() : object->transform.position());
  RewardedAdResult result = co_await watching;
  SetBusy(false);
  if (result.RewardedAdResultCode == RewardedAdResultCode::Completed) {
    m_uiFacade->OpenChestRewardWindow(m_chestData, result.OpenChestProcessedResult, m_originator, {}, true);
    TriggerClose();
  } else if (result.RewardedAdResultCode == RewardedAdResultCode::RewardError) {
    GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::ONLINESERVICE_LOGIC_ERROR);
  }
}
