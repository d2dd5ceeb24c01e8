#pragma once
#include "game/base/Injector.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/contracts/IRewardEventQueue.h"

class IPopupManager;
class ScreenNavigation;

class GameUIFacade : public Owner, public IGameUIFacade {
 public:
  using Interfaces = Implements<IGameUIFacade>;
  void OpenChestRewardWindow(std::shared_ptr<ChestData> chest, std::shared_ptr<const OpenChestProcessedResult> contents,
                             Ref<Object> instigator, std::function<void(bool)> callback, bool triggerRewardQueue) override;
  void OpenChestActionsPopup(std::shared_ptr<ChestData> chest, Ref<Object> originator) override;
  void OpenEggActionsPopup(std::shared_ptr<EggData> egg) override;
  void OpenEggHatchWindow(std::shared_ptr<const EggData> egg, Task<std::shared_ptr<const OpenEggResult>> eggHatchTask,
                          bool triggerRewardQueue) override;
  void OpenReRollConfirmationPopup(std::shared_ptr<MonsterData> monster, MonsterSkinData skin, int chromaOption,
                                   std::function<void()> callback) override;
  void OpenBuySkinConfirmationPopup(MonsterSkinData skin, std::function<void()> callback) override;
  void OpenMonsterRecolorWindow(std::shared_ptr<MonsterData> monster, MonsterSkinData skin, const FamilySkinDef* family,
                                int chromaOption, std::function<void()> callback) override;
  void GoToMonsterEditorScreen(std::shared_ptr<MonsterData> monster, std::function<void()> callback) override;
  void OpenSkillInfoPopup(std::shared_ptr<MonsterData> monster, int skillId) override;
  void OpenTeamViewerPopup() override;
  void OpenMonsterNicknameSelectionPopup(std::string name, std::string nickname,
                                         std::function<void(std::string)> callback) override;
  void OpenLevelUpWindow(std::shared_ptr<MonsterData> monster, int hpDifference, int attributePointsDifference,
                         std::function<void(bool)> callback) override;
  void OpenEvolutionWindow(std::shared_ptr<MonsterData> monster, std::function<void(bool)> callback) override;
  void OpenTooExpensivePopup(std::string currency, int price) override;
  void OpenAddFriendPopup() override;
  void OpenInviteToBattlePopup(Friend person) override;
  void OpenFriendDeleteConfirmPopup(Friend person) override;
  void OpenSeasonRewardPopup(SeasonEndRewardMessage message, std::function<void(bool)> callback) override;

  /// Plays the pending effects of rewards when the next window with rewards has closed.
  Task<> TriggerRewardQueue();
  /// Without a queue there are no effects, as in the sample menu.
  void SetRewardQueue(Ref<IRewardEventQueue> queue) { m_rewardEventQueue = queue; }

 private:
  template <class Model> void OpenInTurn(std::string popup, Ref<Model> model, std::function<void(Model&)> fill);

  Ref<IRewardEventQueue> m_rewardEventQueue;
  Ref<ScreenNavigation> m_screenNavigation;
  Ref<IPopupManager> m_popupManager;
  Ref<UIChestOpenWindowModel> m_chestOpenWindowModel;
  Ref<UIChestPopupModel> m_chestPopupModel;
  Ref<UIEggActionPopupModel> m_eggActionPopupModel;
  Ref<UIEggHatchWindowModel> m_eggHatchWindowModel;
  Ref<UIReRollConfirmationPopupModel> m_reRollConfirmationPopupModel;
  Ref<UISkinBuyConfirmationPopupModel> m_skinBuyConfirmationPopupModel;
  Ref<UIMonsterRecolorWindowModel> m_monsterRecolorWindowModel;
  Ref<UIMonsterEditorModel> m_monsterEditorModel;
  Ref<SkillInfoPopupModel> m_skillInfoPopupModel;
  Ref<UIMonsterNicknameSelectionPopupModel> m_monsterNicknameSelectionPopupModel;
  Ref<UILevelUpWindowModel> m_levelUpWindowModel;
  Ref<UIEvolutionWindowModel> m_evolutionWindowModel;
  Ref<UITooExpensivePopupModel> m_tooExpensivePopupModel;
  Ref<UIFriendPopupModel> m_friendPopupModel;
  Ref<UISeasonRewardPopupModel> m_seasonRewardPopupModel;
  DESCRIBE(GameUIFacade, Nothing,
           INJECTED(m_screenNavigation, m_popupManager, m_chestOpenWindowModel, m_chestPopupModel, m_eggActionPopupModel,
                    m_eggHatchWindowModel, m_reRollConfirmationPopupModel, m_skinBuyConfirmationPopupModel,
                    m_monsterRecolorWindowModel, m_monsterEditorModel, m_skillInfoPopupModel,
                    m_monsterNicknameSelectionPopupModel, m_levelUpWindowModel, m_evolutionWindowModel, m_tooExpensivePopupModel,
                    m_friendPopupModel, m_seasonRewardPopupModel))
};
