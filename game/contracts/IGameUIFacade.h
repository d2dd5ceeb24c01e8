#pragma once
#include "game/contracts/ScreenModels.h"

/// Opens windows and screens of the menu, and returns at once. If `triggerRewardQueue` is true, the effects of the rewards are
/// played when the window has closed.
class IGameUIFacade {
 public:
  virtual ~IGameUIFacade() = default;
  virtual void OpenChestRewardWindow(std::shared_ptr<ChestData> chest, std::shared_ptr<const OpenChestProcessedResult> contents,
                                     Ref<Object> instigator, std::function<void(bool)> callback, bool triggerRewardQueue) = 0;
  virtual void OpenChestActionsPopup(std::shared_ptr<ChestData> chest, Ref<Object> originator) = 0;
  virtual void OpenEggActionsPopup(std::shared_ptr<EggData> egg) = 0;
  /// Without an egg the monster came out of a chest.
  virtual void OpenEggHatchWindow(std::shared_ptr<const EggData> egg, Task<std::shared_ptr<const OpenEggResult>> eggHatchTask,
                                  bool triggerRewardQueue) = 0;
  virtual void OpenReRollConfirmationPopup(std::shared_ptr<MonsterData> monster, MonsterSkinData skin, int chromaOption,
                                           std::function<void()> callback) = 0;
  virtual void OpenBuySkinConfirmationPopup(MonsterSkinData skin, std::function<void()> callback) = 0;
  virtual void OpenMonsterRecolorWindow(std::shared_ptr<MonsterData> monster, MonsterSkinData skin, const FamilySkinDef* family,
                                        int chromaOption, std::function<void()> callback) = 0;
  virtual void GoToMonsterEditorScreen(std::shared_ptr<MonsterData> monster, std::function<void()> callback) = 0;
  virtual void OpenSkillInfoPopup(std::shared_ptr<MonsterData> monster, int skillId) = 0;
  virtual void OpenTeamViewerPopup() = 0;
  virtual void OpenMonsterNicknameSelectionPopup(std::string name, std::string nickname,
                                                 std::function<void(std::string)> callback) = 0;
  virtual void OpenLevelUpWindow(std::shared_ptr<MonsterData> monster, int hpDifference, int attributePointsDifference,
                                 std::function<void(bool)> callback) = 0;
  virtual void OpenEvolutionWindow(std::shared_ptr<MonsterData> monster, std::function<void(bool)> callback) = 0;
  /// Tells the player how much is missing, and offers more. `currency` is a code of the catalog.
  virtual void OpenTooExpensivePopup(std::string currency, int price) = 0;
  virtual void OpenAddFriendPopup() = 0;
  virtual void OpenInviteToBattlePopup(Friend person) = 0;
  virtual void OpenFriendDeleteConfirmPopup(Friend person) = 0;
  virtual void OpenSeasonRewardPopup(SeasonEndRewardMessage message, std::function<void(bool)> callback) = 0;
};
