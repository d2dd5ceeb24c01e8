#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"

/// Shows the team's five monsters next to each other, so that players can compare them.
class UITeamViewer : public Screen {
 protected:
  Task<> OnOpen() override;

 private:
  Ref<Object> slots;
  Ref<UserData> m_userData;
  COMPONENT(UITeamViewer, Screen, FIELDS(slots) INJECTED(m_userData))
};

/// Shows a single monster of the team.
class UIMonsterDetailsPanel : public Component {
 public:
  void SetData(const MonsterData& monster);

 private:
  Ref<Image> card, head, styleIcon;
  Ref<Label> nickname, level, styleName;
  Ref<Object> skills, attributes;  // each has four places
  COMPONENT(UIMonsterDetailsPanel, Component, FIELDS(card, head, styleIcon, nickname, level, styleName, skills, attributes))
};
