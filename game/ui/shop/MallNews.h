#pragma once
#include "game/ui/shop/MonsterMallScreenController.h"

/// Belongs on a button that leads to the mall. Shows that there is a new offer or other new goods, until the player has been
/// there.
class MallNews : public Component {
 protected:
  void OnCreate() override;

 private:
  Task<> Look();
  Ref<Object> offer, goods;
  Ref<IMonsterMallService> m_mall;
  Ref<MonsterMallScreenController> m_controller;
  COMPONENT(MallNews, Component, FIELDS(offer, goods) INJECTED(m_mall, m_controller))
};
