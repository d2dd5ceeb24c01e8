#pragma once
// The data that popups and screens read when they open. There is one model for each kind of screen. Write it before you open the
// screen; it stays until it is written again.
#include <functional>
#include <memory>

#include "engine/base/Task.h"
#include "engine/objects/Object.h"
#include "game/records/monsters/MonsterSkinData.h"
#include "game/records/player/SeasonData.h"
#include "game/records/social/Friend.h"

struct ChestData;
struct EggData;
struct FamilySkinDef;
struct MonsterData;
struct OpenChestProcessedResult;
struct OpenEggResult;

struct UIChestPopupModel : Owner {
  Ref<Object> Originator;  // the slot that the player has tapped
  std::shared_ptr<::ChestData> ChestData;
};

struct UIChestOpenWindowModel : Owner {
  std::shared_ptr<::ChestData> ChestData;
  Ref<Object> Originator;
  std::shared_ptr<const ::OpenChestProcessedResult> OpenChestProcessedResult;
  std::function<void(bool)> Callback;
};

struct UIEggActionPopupModel : Owner {
  std::shared_ptr<::EggData> EggData;
};

struct UIEggHatchWindowModel : Owner {
  std::shared_ptr<const ::EggData> EggData;  // null if the monster didn't come out of an egg
  Task<std::shared_ptr<const OpenEggResult>> EggHatchTask;
};

struct UIMonsterEditorModel : Owner {
  std::shared_ptr<::MonsterData> MonsterData;
  std::function<void()> Callback;
};

struct UIReRollConfirmationPopupModel : Owner {
  std::shared_ptr<::MonsterData> MonsterData;
  MonsterSkinData TempMonsterSkinData;
  int ChromaOption = 0;
  std::function<void()> Callback;
};

struct UISkinBuyConfirmationPopupModel : Owner {
  MonsterSkinData monsterSkinData;
  std::function<void()> Callback;
};

struct UIMonsterRecolorWindowModel : Owner {
  std::shared_ptr<::MonsterData> MonsterData;
  MonsterSkinData SkinConfig;
  const ::FamilySkinDef* FamilySkinDef = nullptr;  // belongs to the game's definitions
  int ChromaOption = 0;
  std::function<void()> Callback;
};

struct SkillInfoPopupModel : Owner {
  std::shared_ptr<::MonsterData> MonsterData;
  int SkillId = 0;
};

struct UIMonsterNicknameSelectionPopupModel : Owner {
  std::string Name;
  std::string Nickname;
  std::function<void(std::string)> Callback;  // gets the new nickname
};

struct UILevelUpWindowModel : Owner {
  std::shared_ptr<::MonsterData> MonsterData;
  int AttributePointsDifference = 0;
  int HpDifference = 0;
  std::function<void(bool)> Callback;
};

struct UIEvolutionWindowModel : Owner {
  std::shared_ptr<::MonsterData> MonsterData;
  std::function<void(bool)> Callback;
};

struct UIShopScreenModel : Owner {
  std::string SectionToShowOnOpen;  // "Resources" opens the mall's last section, and an empty text the one that was open before
};

struct UITooExpensivePopupModel : Owner {
  std::string Currency;  // a code of the catalog
  int Price = 0;
};

/// Is used by the invitation to a battle, and by the question whether a friend shall be deleted.
struct UIFriendPopupModel : Owner {
  ::Friend Friend;
};

struct UISeasonRewardPopupModel : Owner {
  SeasonEndRewardMessage SeasonEndMessage;
  std::function<void(bool)> Callback;
};
