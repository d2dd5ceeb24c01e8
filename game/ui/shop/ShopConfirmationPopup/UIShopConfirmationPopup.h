#pragma once
#include "engine/ui/controls/Button.h"
#include "game/base/AudioManager.h"
#include "game/ui/framework/prices/UIPriceSum.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/shop/goods/UIItem.h"

/// Asks before the player spends gold or gems. Shows what is bought, what it costs, and what will remain.
class UIShopConfirmationPopup : public Screen {
 public:
  void OnBuyButtonClick() { Buy().Forget(); }
  /// Goes to the part of the mall that sells gold and gems.
  void GetMore();

 protected:
  void OnAwake() override;
  Task<> OnOpen() override;
  void OnClose() override;
  void OnUpdate(float) override;

 private:
  Task<> Buy();
  void ShowSum();
  /// Keeps the popup open until the answer has come.
  void SetBusy(bool busy);
  Ref<Label> titleLabel;
  Ref<UIPriceSum> sum;
  Ref<UIPriceTag> price;
  Ref<Button> buyButton;
  Ref<Object> gift, loadingEffect, itemsContainer, getMore, closeButton;
  Template itemTemplate, bigItemTemplate;
  MallQuestion m_question;  // a copy, as the next question may already be in the model
  Ref<UserData> m_userData;
  Ref<ShopConfirmationModel> m_model;
  Ref<MonsterMallScreenController> m_mall;
  Ref<Injector> m_sceneInjector;
  Ref<AudioManager> m_audio;
  COMPONENT(UIShopConfirmationPopup, Screen,
            FIELDS(titleLabel, sum, gift, price, buyButton, loadingEffect, itemsContainer, getMore, closeButton, itemTemplate,
                   bigItemTemplate) INJECTED(m_userData, m_model, m_mall, m_sceneInjector, m_audio)
                CALLS(OnBuyButtonClick, GetMore))
};
