#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"

/// The team's five side by side, line by line, so that one glance compares them.
class UITeamViewer : public Screen {
 protected:
  Task<> OnOpen() override;

 private:
  Ref<Object> slots;
  Ref<UserData> m_userData;
  COMPONENT(UITeamViewer, Screen, FIELDS(slots) INJECTED(m_userData))
};

/// One of them.
class UIMonsterDetailsPanel : public Component {
 public:
  void SetData(const MonsterData& monster);

 private:
  Ref<Image> card, head, styleIcon;
  Ref<Label> nickname, level, styleName;
  Ref<Object> skills, attributes;  // four places each
  COMPONENT(UIMonsterDetailsPanel, Component, FIELDS(card, head, styleIcon, nickname, level, styleName, skills, attributes))
};
