#pragma once
#include "engine/ui/Label.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/shop/ShopModels.h"
#include "game/ui/shop/goods/GoodsLook.h"

/// Tells what a chest may contain, and how likely that is.
class UIShopInformationPopup : public Screen {
 protected:
  Task<> OnOpen() override;

 private:
  Ref<Label> m_nameLabel, m_chestDescription, m_chestGoldRange, m_chestCandiesRange;
  Ref<Label> gems, stones, clothes;  // each also has its chance
  Ref<Image> picture;
  Ref<ShopInformationModel> m_model;
  COMPONENT(UIShopInformationPopup, Screen,
            FIELDS(m_nameLabel, m_chestDescription, m_chestGoldRange, m_chestCandiesRange, gems, stones, clothes, picture)
                INJECTED(m_model))
};
