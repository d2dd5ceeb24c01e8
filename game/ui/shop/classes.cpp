#include "game/ui/shop/classes.h"

#include "game/ui/framework/registry/RegisterScreen.h"
#include "game/ui/shop/MallNews.h"
#include "game/ui/shop/MallWay.h"
#include "game/ui/shop/MonsterMallScreen/UIContainer.h"
#include "game/ui/shop/MonsterMallScreen/UIShopScreen_new.h"
#include "game/ui/shop/ShopConfirmationPopup/UIShopConfirmationPopup.h"
#include "game/ui/shop/ShopInformationPopup/UIShopInformationPopup.h"
#include "game/ui/shop/ShopInstaller.h"
#include "game/ui/shop/ShopSelectionScreen/ShopSelectionScreen.h"
#include "game/ui/shop/goods/UIOffer.h"
#include "game/ui/shop/goods/UIRegistrationOffer.h"

void RegisterShopClasses() {
  RegisterClasses<ShopInstaller, MallWay, MallNews, UIContainer, UIShopTabButton, UIItem, UIOffer, UIOfferItem,
                  UIRegistrationOffer>();
  RegisterTopScreen<UIShopScreen_new>("MonsterMallScreen");
  RegisterTopScreen<ShopSelectionScreen>("ShopSelectionScreen");
  RegisterScreen<UIShopConfirmationPopup>("ShopConfirmationPopup");
  RegisterScreen<UIShopInformationPopup>("ShopInformationPopup");
}
