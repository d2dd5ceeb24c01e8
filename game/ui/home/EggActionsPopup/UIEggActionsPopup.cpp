#include "game/ui/home/EggActionsPopup/UIEggActionsPopup.h"

#include "engine/base/Log.h"
#include "game/data/BackendResults.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Toasts.h"

void UIEggActionsPopup::OnAwake() {
  m_actions = object->Get<UIContainerActions>();
  m_actions->OnUnlock.Connect(this, [this] { Unlock().Forget(); });
  m_actions->OnAccelerate.Connect(this, [this] { Hatch(m_openEggService->AccelerateLockedEgg(m_eggData)); });
  m_actions->OnOpen.Connect(this, [this] { Hatch(m_openEggService->OpenUnlockedEgg(m_eggData)); });
}

Task<> UIEggActionsPopup::OnOpen() {
  m_eggData = m_eggActionPopupModel->EggData;
  m_actions->Begin(m_eggData->Name, GetSpriteForEgg(m_eggData->EggDef->Sprite));
  ShowQueue();
  OnUpdate(0);
  return DoneTask();
}

void UIEggActionsPopup::OnUpdate(float) {
  if (!m_eggData) return;
  ContainerState state = m_eggData->GetCurrentState();
  TimeSpan left =
      state == ContainerState::Locked ? TimeSpan::Seconds(m_eggData->EggDef->unlockTimeInSeconds) : m_eggData->GetTimeLeft();
  m_actions->Show(state, m_userData->EggUnlocking.has_value(), left, m_eggData->CalculateAcceleratePrice());
}

void UIEggActionsPopup::ShowQueue() {
  std::vector<std::shared_ptr<EggData>> waiting;
  for (auto& egg : m_userData->Eggs) {
    bool isHatching = m_userData->EggUnlocking && m_userData->EggUnlocking->ItemUID == egg->ItemInstanceId;
    if (egg != m_eggData && !isHatching) waiting.push_back(egg);
  }
  size_t places = m_queueRootPanel->Children().size();
  m_more->SetText(waiting.size() > places ? "+" + std::to_string(waiting.size() - places) : "");
  for (size_t i = 0; Object* place = m_queueRootPanel->Child(i); i++) {
    bool isTaken = i < waiting.size();
    place->Find("Egg")->SetActive(isTaken);
    place->Find("Empty")->SetActive(!isTaken);
    if (isTaken) place->Find("Egg")->Get<Image>()->SetSprite(GetSpriteForEgg(waiting[i]->EggDef->Sprite));
  }
}

Task<> UIEggActionsPopup::Unlock() {
  if (m_userData->EggUnlocking) {
    LogInfo("Another egg is hatching meanwhile");
  } else {
    IOpenEggService::Result result = co_await m_openEggService->StartUnlockingEgg(m_eggData);
    if (!result->success) UISystem::ShowToast(GetLocalizedValue(result->excuse));
  }
  TriggerClose();
}

void UIEggActionsPopup::Hatch(Task<IOpenEggService::Result> opening) {
  m_uiFacade->OpenEggHatchWindow(m_eggData, std::move(opening), true);
  TriggerClose();
}
