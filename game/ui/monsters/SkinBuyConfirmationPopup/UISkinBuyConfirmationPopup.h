#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/contracts/ScreenModels.h"
#include "game/ui/framework/prices/UIPriceTag.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/monsters/SkinPurchaseController.h"

/// Asks whether the player wants to buy a skin.
class UISkinBuyConfirmationPopup : public Screen {
 public:
  void OnBuyButtonClicked() { Buy().Forget(); }

 protected:
  Task<> OnOpen() override;

 private:
  Task<> Buy();
  void SetBusy(bool busy);
  Ref<Label> skinName;
  Ref<UIPriceTag> price;
  Ref<Image> head;
  Ref<Button> buyButton;
  Ref<Object> loadingEffect;
  Ref<UISkinBuyConfirmationPopupModel> m_model;
  Ref<SkinPurchaseController> m_skinPurchaseController;
  COMPONENT(UISkinBuyConfirmationPopup, Screen,
            FIELDS(skinName, price, head, buyButton, loadingEffect) INJECTED(m_model, m_skinPurchaseController)
                CALLS(OnBuyButtonClicked))
};
