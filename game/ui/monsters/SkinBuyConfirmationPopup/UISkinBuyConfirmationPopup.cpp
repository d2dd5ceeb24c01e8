#include "game/ui/monsters/SkinBuyConfirmationPopup/UISkinBuyConfirmationPopup.h"

#include "game/base/DataKeys.h"
#include "game/data/GameDataLookups.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MonsterHeads.h"
#include "game/ui/framework/layer/Toasts.h"

Task<> UISkinBuyConfirmationPopup::OnOpen() {
  const MonsterSkinData& skin = m_model->monsterSkinData;
  skinName->SetText(GetLocalizedValue(NameOfSkin(*GetSkinDef(skin), skin.monsterRaceId)));
  price->Show(PlayfabKeys::CURRENCY_NAME_GEMS, SkinPurchaseController::PriceOf(skin.skinId));
  SetBusy(false);
  return SetImageWithMonsterHead(head, skin);
}

void UISkinBuyConfirmationPopup::SetBusy(bool busy) {
  buyButton->SetInteractable(!busy);
  loadingEffect->SetActive(busy);
  price->object->SetActive(!busy);
}

Task<> UISkinBuyConfirmationPopup::Buy() {
  if (!price->CanPay()) co_return;
  SetBusy(true);
  Task<bool> buying = m_skinPurchaseController->PurchaseSkin(m_model->monsterSkinData);
  std::optional<bool> isBought = co_await Ask(buying);
  SetBusy(false);
  if (isBought.value_or(false)) co_return TriggerClose();
  if (isBought) UISystem::ShowToast(GetLocalizedValue("service_failed"));  // otherwise Ask() has already told the player
}
