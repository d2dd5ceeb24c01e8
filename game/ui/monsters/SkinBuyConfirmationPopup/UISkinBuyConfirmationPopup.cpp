#include "game/ui/monsters/SkinBuyConfirmationPopup/UISkinBuyConfirmationPopup.h"

#include "game/data/GameDataLookups.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MonsterHeads.h"

Task<> UISkinBuyConfirmationPopup::OnOpen() {
  Asset<FamilySkinDef> family = GetSkinDef(m_model->monsterSkinData);
  skinName->SetText(GetLocalizedValue(family->LocalizedName));
  price->SetText(std::to_string(family->GemsPrice));
  loadingEffect->SetActive(false);
  priceLine->SetActive(true);
  buyButton->SetInteractable(true);
  return SetImageWithMonsterHead(head, m_model->monsterSkinData);
}

Task<> UISkinBuyConfirmationPopup::Buy() {
  buyButton->SetInteractable(false);
  loadingEffect->SetActive(true);
  priceLine->SetActive(false);
  Task<bool> buying = m_purchaseSkinService->PurchaseSkin(m_model->monsterSkinData.skinId);
  std::optional<bool> isBought = co_await Ask(buying);
  loadingEffect->SetActive(false);
  priceLine->SetActive(true);
  buyButton->SetInteractable(true);
  if (isBought.value_or(false)) TriggerClose();
}
