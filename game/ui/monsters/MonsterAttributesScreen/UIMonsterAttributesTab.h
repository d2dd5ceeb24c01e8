#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/data/GameDataManager.h"
#include "game/ui/framework/screens/Screen.h"

/// Lets the player spend a monster's points on its attributes. The race's main attributes come first, and cost less.
class UIMonsterAttributesTab : public Screen {
 public:
  /// Changes the level of an attribute.
  void Change(Attribute attribute, int by);
  void OnSkillClicked(int slot);

 protected:
  Task<> OnOpen() override;

 private:
  void Show();
  void ShowSkills();

  Ref<Label> remaining, budget;
  Ref<Object> grid, skills;
  Template rowTemplate;
  Ref<UIMonsterEditorModel> m_model;
  Ref<IGameUIFacade> m_gameUIFacade;
  COMPONENT(UIMonsterAttributesTab, Screen,
            FIELDS(remaining, budget, grid, skills, rowTemplate) INJECTED(m_model, m_gameUIFacade) CALLS(OnSkillClicked))
};

/// Shows a single attribute.
class UIAttributePanel : public Component {
 public:
  /// `left` is the number of points that can still be spent.
  void Show(const MonsterData& monster, Attribute attribute, int left);
  void OnAttributeLevelUp() { object->Above<UIMonsterAttributesTab>()->Change(m_attribute, 1); }
  void OnAttributeLevelDown() { object->Above<UIMonsterAttributesTab>()->Change(m_attribute, -1); }

 private:
  Ref<Object> mainBackground;
  Ref<Image> icon;
  Ref<Label> name, level, cost, refund;
  Ref<Button> raise, lower;
  Attribute m_attribute = Attribute::Normal;
  COMPONENT(UIAttributePanel, Component,
            FIELDS(mainBackground, icon, name, level, cost, refund, raise, lower) CALLS(OnAttributeLevelUp, OnAttributeLevelDown))
};
