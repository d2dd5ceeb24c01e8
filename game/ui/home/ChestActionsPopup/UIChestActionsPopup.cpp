#include "game/ui/home/ChestActionsPopup/UIChestActionsPopup.h"

#include "engine/base/Log.h"
#include "game/base/DataUtils.h"
#include "game/data/BackendResults.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Toasts.h"

void UIChestActionsPopup::OnAwake() {
  m_actions = object->Get<UIContainerActions>();
  m_actions->OnUnlock.Connect(this, [this] { Unlock().Forget(); });
  m_actions->OnAccelerate.Connect(this, [this] { OpenChest(); });
  m_actions->OnOpen.Connect(this, [this] { OpenChest(); });
}

Task<> UIChestActionsPopup::OnOpen() {
  m_originator = m_uiModel->Originator;
  m_chestData = m_uiModel->ChestData;
  const ChestDef& def = *m_chestData->ChestDef;
  m_actions->Begin(def.chestName, GetSpriteForChest(def.sprite));
  m_chestDescriptionText->SetText(GetLocalizedValue(def.description));
  m_chestGoldRangeText->SetText(FormatAmounts(def.gold_Min, def.gold_Max));
  m_chestCandiesRangeText->SetText(FormatAmounts(def.candy_Min, def.candy_Max));
  m_unlockButtonAd->object->SetActive(IsAdChest());
  OnUpdate(0);
  return DoneTask();
}

void UIChestActionsPopup::OnUpdate(float) {
  if (!m_chestData) return;
  if (IsAdChest()) {
    m_actions->Show(ContainerState::Disabled, false, {}, 0);
    bool isReady = !m_actions->isBusy() && m_ads->IsReady();
    m_unlockButtonAd->SetInteractable(isReady);
    m_unlockButtonAdContent->SetActive(isReady);
    m_waiting->SetActive(!isReady);
    return;
  }
  ContainerState state = m_chestData->GetCurrentState();
  TimeSpan left = state == ContainerState::Locked ? TimeSpan::Seconds(m_chestData->ChestDef->unlockTimeInSeconds)
                                                  : m_chestData->GetTimeLeftToGetAnotherChest();
  m_actions->Show(state, !m_userData->ChestUnlocking.empty(), left, m_chestData->CalculateAcceleratePrice());
}

Task<> UIChestActionsPopup::Unlock() {
  if (!m_userData->ChestUnlocking.empty()) co_return TriggerClose();  // another chest has begun to unlock meanwhile
  OpenChestReply reply = co_await m_openChestService->StartUnlockingChestAsync(m_chestData);
  TriggerClose();
  if (reply.Is(OpenChestResultCode::NOW_UNLOCKING)) {
    LogInfo("chest {} is now unlocking", m_chestData->ItemInstanceId);
    co_return;
  }
  UISystem::ShowToast(GetLocalizedValue(ExcuseFor(reply)));
}

/// The window sends the request. If the chest isn't unlocked yet, it also pays for it.
void UIChestActionsPopup::OpenChest() {
  m_uiFacade->OpenChestRewardWindow(m_chestData, {}, m_originator, {}, true);
  TriggerClose();
}

Task<> UIChestActionsPopup::WatchAd() {
  if (m_actions->isBusy()) co_return;
  m_actions->SetBusy(true);
  RewardedAdResult result =
      co_await m_rewardedAdService->OpenAdChest(m_originator ? m_originator->transform.position() : object->transform.position());
  m_actions->SetBusy(false);
  if (result.RewardedAdResultCode == RewardedAdResultCode::Completed) {
    m_uiFacade->OpenChestRewardWindow(m_chestData, result.OpenChestProcessedResult, m_originator, {}, true);
    TriggerClose();
  } else if (result.RewardedAdResultCode == RewardedAdResultCode::RewardError) {
    UISystem::ShowToast(GetLocalizedValue("service_failed"));
    TriggerClose();
  }
}
