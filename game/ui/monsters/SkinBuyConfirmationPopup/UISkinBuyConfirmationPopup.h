#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/contracts/IMonsterServices.h"
#include "game/contracts/ScreenModels.h"
#include "game/ui/framework/screens/Screen.h"

/// Asks before a skin is paid for.
class UISkinBuyConfirmationPopup : public Screen {
 public:
  void OnBuyButtonClicked() { Buy().Forget(); }

 protected:
  Task<> OnOpen() override;

 private:
  Task<> Buy();
  Ref<Label> skinName, price;
  Ref<Image> head;
  Ref<Button> buyButton;
  Ref<Object> priceLine, loadingEffect;
  Ref<UISkinBuyConfirmationPopupModel> m_model;
  Ref<IPurchaseSkinService> m_purchaseSkinService;
  COMPONENT(UISkinBuyConfirmationPopup, Screen,
            FIELDS(skinName, price, head, buyButton, priceLine, loadingEffect) INJECTED(m_model, m_purchaseSkinService)
                CALLS(OnBuyButtonClicked))
};
