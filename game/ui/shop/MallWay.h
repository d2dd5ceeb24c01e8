#pragma once
#include "game/ui/shop/MonsterMallScreenController.h"

/// Lets a button open a section of the monster mall.
class MallWay : public Component {
 public:
  void GoToMall() { m_mall->OpenMonsterMallScreen(section); }

 private:
  std::string section;
  Ref<MonsterMallScreenController> m_mall;
  COMPONENT(MallWay, Component, FIELDS(section) INJECTED(m_mall) CALLS(GoToMall))
};
