#include "game/ui/framework/screens/GameUIFacade.h"

#include "engine/base/Threads.h"
#include "game/base/GameEvents.h"
#include "game/ui/framework/screens/ScreenNavigation.h"

/// Opens the popup in the next frame, as for all buttons.
template <class Model> void GameUIFacade::OpenInTurn(std::string popup, Ref<Model> model, std::function<void(Model&)> fill) {
  auto write = [model, fill] { fill(*model); };
  auto opened = [model] {  // an open popup has taken the callback, so if it is still there, the popup couldn't open
    if (std::function<void(bool)> unheard = std::exchange(model->Callback, {})) unheard(false);
  };
  Post(m_popupManager, [=](IPopupManager& popups) { popups.OpenPopupInTurn(popup, write, opened).Forget(); });
}

void GameUIFacade::OpenChestRewardWindow(std::shared_ptr<ChestData> chest,
                                         std::shared_ptr<const OpenChestProcessedResult> contents, Ref<Object> instigator,
                                         std::function<void(bool)> callback, bool triggerRewardQueue) {
  std::function<void(UIChestOpenWindowModel&)> fill = [=, this](UIChestOpenWindowModel& model) {
    model.ChestData = chest;
    model.Originator = instigator;
    model.OpenChestProcessedResult = contents;
    model.Callback = callback;
    if (triggerRewardQueue) TriggerRewardQueue().Forget();
  };
  OpenInTurn("ChestOpenWindow", m_chestOpenWindowModel, std::move(fill));
}

void GameUIFacade::OpenChestActionsPopup(std::shared_ptr<ChestData> chest, Ref<Object> originator) {
  m_chestPopupModel->Originator = originator;
  m_chestPopupModel->ChestData = std::move(chest);
  m_screenNavigation->OpenPopup("ChestActionsPopup");
}

void GameUIFacade::OpenEggActionsPopup(std::shared_ptr<EggData> egg) {
  m_eggActionPopupModel->EggData = std::move(egg);
  m_screenNavigation->OpenPopup("EggActionsPopup");
}

void GameUIFacade::OpenEggHatchWindow(std::shared_ptr<const EggData> egg, Task<std::shared_ptr<const OpenEggResult>> eggHatchTask,
                                      bool triggerRewardQueue) {
  m_eggHatchWindowModel->EggData = std::move(egg);
  m_eggHatchWindowModel->EggHatchTask = std::move(eggHatchTask);
  m_screenNavigation->OpenPopup("EggHatchWindow");
  if (triggerRewardQueue) TriggerRewardQueue().Forget();
}

void GameUIFacade::OpenReRollConfirmationPopup(std::shared_ptr<MonsterData> monster, MonsterSkinData skin, int chromaOption,
                                               std::function<void()> callback) {
  m_reRollConfirmationPopupModel->MonsterData = std::move(monster);
  m_reRollConfirmationPopupModel->TempMonsterSkinData = std::move(skin);
  m_reRollConfirmationPopupModel->ChromaOption = chromaOption;
  m_reRollConfirmationPopupModel->Callback = std::move(callback);
  m_screenNavigation->OpenPopup("ReRollConfirmationPopup");
}

void GameUIFacade::OpenBuySkinConfirmationPopup(MonsterSkinData skin, std::function<void()> callback) {
  m_skinBuyConfirmationPopupModel->monsterSkinData = std::move(skin);
  m_skinBuyConfirmationPopupModel->Callback = std::move(callback);
  m_screenNavigation->OpenPopup("SkinBuyConfirmationPopup");
}

void GameUIFacade::OpenMonsterRecolorWindow(std::shared_ptr<MonsterData> monster, MonsterSkinData skin,
                                            const FamilySkinDef* family, int chromaOption, std::function<void()> callback) {
  m_monsterRecolorWindowModel->MonsterData = std::move(monster);
  m_monsterRecolorWindowModel->SkinConfig = std::move(skin);
  m_monsterRecolorWindowModel->FamilySkinDef = family;
  m_monsterRecolorWindowModel->ChromaOption = chromaOption;
  m_monsterRecolorWindowModel->Callback = std::move(callback);
  m_screenNavigation->OpenPopup("MonsterRecolorWindow");
}

void GameUIFacade::GoToMonsterEditorScreen(std::shared_ptr<MonsterData> monster, std::function<void()> callback) {
  m_monsterEditorModel->MonsterData = std::move(monster);
  m_monsterEditorModel->Callback = std::move(callback);
  m_screenNavigation->GoToScreen("/MonsterEditorScreen");
}

void GameUIFacade::OpenSkillInfoPopup(std::shared_ptr<MonsterData> monster, int skillId) {
  m_skillInfoPopupModel->MonsterData = std::move(monster);
  m_skillInfoPopupModel->SkillId = skillId;
  m_screenNavigation->OpenPopup("SkillInfoPopup");
}

void GameUIFacade::OpenTeamViewerPopup() { m_screenNavigation->OpenPopup("TeamDetailsViewer"); }

void GameUIFacade::OpenMonsterNicknameSelectionPopup(std::string name, std::string nickname,
                                                     std::function<void(std::string)> callback) {
  m_monsterNicknameSelectionPopupModel->Name = std::move(name);
  m_monsterNicknameSelectionPopupModel->Nickname = std::move(nickname);
  m_monsterNicknameSelectionPopupModel->Callback = std::move(callback);
  m_screenNavigation->OpenPopup("MonsterNicknameSelectionPopup");
}

void GameUIFacade::OpenLevelUpWindow(std::shared_ptr<MonsterData> monster, int hpDifference, int attributePointsDifference,
                                     std::function<void(bool)> callback) {
  std::function<void(UILevelUpWindowModel&)> fill = [=](UILevelUpWindowModel& model) {
    model.MonsterData = monster;
    model.AttributePointsDifference = attributePointsDifference;
    model.HpDifference = hpDifference;
    model.Callback = callback;
  };
  OpenInTurn("MonsterLevelUpWindow", m_levelUpWindowModel, std::move(fill));
}

void GameUIFacade::OpenEvolutionWindow(std::shared_ptr<MonsterData> monster, std::function<void(bool)> callback) {
  std::function<void(UIEvolutionWindowModel&)> fill = [=](UIEvolutionWindowModel& model) {
    model.MonsterData = monster;
    model.Callback = callback;
  };
  OpenInTurn("MonsterEvolutionWindow", m_evolutionWindowModel, std::move(fill));
}

void GameUIFacade::OpenTooExpensivePopup(std::string currency, int price) {
  m_tooExpensivePopupModel->Currency = std::move(currency);
  m_tooExpensivePopupModel->Price = price;
  m_screenNavigation->OpenPopup("TooExpensivePopup");
}

void GameUIFacade::OpenAddFriendPopup() { m_screenNavigation->OpenPopup("AddFriendPopup"); }

void GameUIFacade::OpenInviteToBattlePopup(Friend person) {
  m_friendPopupModel->Friend = std::move(person);
  m_screenNavigation->OpenPopup("InviteToBattlePopup");
}

void GameUIFacade::OpenFriendDeleteConfirmPopup(Friend person) {
  m_friendPopupModel->Friend = std::move(person);
  m_screenNavigation->OpenPopup("DeleteFriendConfirmationPopup");
}

void GameUIFacade::OpenSeasonRewardPopup(SeasonEndRewardMessage message, std::function<void(bool)> callback) {
  std::function<void(UISeasonRewardPopupModel&)> fill = [=](UISeasonRewardPopupModel& model) {
    model.SeasonEndMessage = message;
    model.Callback = callback;
  };
  OpenInTurn("SeasonRewardPopup", m_seasonRewardPopupModel, std::move(fill));
}

Task<> GameUIFacade::TriggerRewardQueue() {
  Task<> rewardsEnded = Next(GameEvents().OnRewardsWindowEndedEvent), eggEnded = Next(GameEvents().OnEggWindowEndedEvent);
  co_await First(rewardsEnded, eggEnded);
  if (m_rewardEventQueue) m_rewardEventQueue->ProcessPendingPlayerDataEvents();
}
