#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/contracts/ScreenModels.h"
#include "game/ui/framework/screens/Screen.h"

/// Lets the player choose the monster's battle style, which says when its turbo skill is ready. Some styles need a higher level.
class UIMonsterStyleTab : public Screen {
 public:
  void OnStyleSelected(int styleId);

 protected:
  Task<> OnOpen() override;

 private:
  void Show();
  Ref<Object> currentPanel, styles;
  Ref<Image> currentIcon;
  Ref<Label> currentName, currentDescription;
  Template cellTemplate;
  Ref<UIMonsterEditorModel> m_model;
  COMPONENT(UIMonsterStyleTab, Screen,
            FIELDS(currentPanel, styles, currentIcon, currentName, currentDescription, cellTemplate) INJECTED(m_model))
};

/// Shows a single style.
class UIStyleElementPanel : public Component {
 public:
  void Show(int styleId, int neededLevel, const MonsterData& monster);
  void OnClick();

 private:
  Ref<Image> icon;
  Ref<Object> selection, locked;
  Ref<Label> name, levelText;
  int m_style = -1, m_neededLevel = 0;
  bool m_isLocked = false;
  COMPONENT(UIStyleElementPanel, Component, FIELDS(icon, selection, locked, name, levelText) CALLS(OnClick))
};
