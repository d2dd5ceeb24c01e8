#pragma once
#include "game/contracts/ScreenModels.h"

/// Opens windows and screens of any part of the menu, with what they show. Returns at once. `triggerRewardQueue` plays the
/// effects of what was won when the window has ended.
class IGameUIFacade {
 public:
  virtual ~IGameUIFacade() = default;
  virtual void OpenChestRewardWindow(std::shared_ptr<ChestData> chest, std::shared_ptr<const OpenChestProcessedResult> contents,
                                     Ref<Object> instigator, std::function<void(bool)> callback, bool triggerRewardQueue) = 0;
  virtual void OpenChestActionsPopup(std::shared_ptr<ChestData> chest, Ref<Object> originator) = 0;
  virtual void OpenEggActionsPopup(std::shared_ptr<EggData> egg) = 0;
  /// No egg: what hatches came out of a chest.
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
  /// Says what is missing for a price, and leads to where there is more. `currency` by the catalog's codes.
  virtual void OpenTooExpensivePopup(std::string currency, int price) = 0;
  virtual void OpenAddFriendPopup() = 0;
  virtual void OpenInviteToBattlePopup(Friend person) = 0;
  virtual void OpenFriendDeleteConfirmPopup(Friend person) = 0;
  virtual void OpenSeasonRewardPopup(SeasonEndRewardMessage message, std::function<void(bool)> callback) = 0;
};
