#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/shop/MonsterMallScreenController.h"

/// The square with the four shops. A badge says that the mall has something new.
class ShopSelectionScreen : public Screen {
 public:
  void OpenMonsterMall() { m_controller->OpenMonsterMallScreen(); }

 protected:
  Task<> OnOpen() override;

 private:
  Task<> CheckForNews();
  Ref<ScrollView> shops;
  Ref<Object> monsterMall_offerNotification, monsterMall_standardNotification;
  Ref<MonsterMallScreenController> m_controller;
  Ref<IMonsterMallService> m_mall;
  COMPONENT(ShopSelectionScreen, Screen,
            FIELDS(shops, monsterMall_offerNotification, monsterMall_standardNotification) INJECTED(m_controller, m_mall)
                CALLS(OpenMonsterMall))
};
