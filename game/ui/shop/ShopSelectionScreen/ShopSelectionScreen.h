#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/shop/MonsterMallScreenController.h"

/// The place from which the player goes to the four shops.
class ShopSelectionScreen : public Screen {
 public:
  void OpenMonsterMall() { m_controller->OpenMonsterMallScreen(); }

 protected:
  Task<> OnOpen() override;

 private:
  Ref<ScrollView> shops;
  Ref<MonsterMallScreenController> m_controller;
  COMPONENT(ShopSelectionScreen, Screen, FIELDS(shops) INJECTED(m_controller) CALLS(OpenMonsterMall))
};
