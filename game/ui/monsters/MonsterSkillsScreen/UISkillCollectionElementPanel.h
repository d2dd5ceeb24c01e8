#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/data/GameDataManager.h"
#include "game/records/monsters/MonsterData.h"
#include "game/ui/framework/prices/UIPriceTag.h"
#include "game/ui/framework/widgets/UICollectionElementPanel.h"

/// A skill of a monster, in one of its four slots or in the pool.
struct SkillCollectionData : CollectionDataBase {
  bool isInPool = false;
  std::shared_ptr<MonsterData> monsterData;
  const MonsterSkillDef* skillInfo = nullptr;  // belongs to the tables; null for an empty slot
};

class UISkillCollectionElementPanel : public UICollectionElementPanel {
 public:
  enum class States { AVAILABLE, LOCKED, BUYABLE, EQUIPPED, HIDDEN };
  Task<> SetData(CollectionData data) override;
  States currentState() const { return m_currentState; }
  /// Gives -1 if there is no skill.
  int SkillID() const { return m_info ? m_info->SkillId : -1; }
  bool IsTurbo() const;

 protected:
  bool AcceptsDropFrom(UICollectionElementPanel& dropped) override;
  void OnClick(const PointerEvent& event) override;

 private:
  States StateFor(const SkillCollectionData& data) const;
  Ref<Image> icon;
  Ref<Object> lockOverlay, turboFrame, equipped;
  Ref<Object> empty;  // only exists in a slot
  Ref<Label> levelText;
  Ref<UIPriceTag> price;
  bool isTurboSlot = false;  // such a slot only accepts turbo skills, and all others refuse them
  States m_currentState = States::HIDDEN;
  const MonsterSkillDef* m_info = nullptr;
  std::shared_ptr<MonsterData> m_monster;
  Ref<IGameUIFacade> m_gameUIFacade;
  COMPONENT(UISkillCollectionElementPanel, UICollectionElementPanel,
            FIELDS(icon, lockOverlay, turboFrame, equipped, empty, levelText, price, isTurboSlot) INJECTED(m_gameUIFacade))
};
