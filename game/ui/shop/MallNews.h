#pragma once
#include "game/ui/shop/MonsterMallScreenController.h"

/// On a way to the mall: says that something there is new, an offer or else other goods, until the player has been there.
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
