#pragma once
#include "engine/ui/Label.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/shop/ShopModels.h"
#include "game/ui/shop/goods/GoodsLook.h"

/// What a chest for sale holds, and how likely that is.
class UIShopInformationPopup : public Screen {
 protected:
  Task<> OnOpen() override;

 private:
  Ref<Label> m_nameLabel, m_chestDescription, m_chestGoldRange, m_chestCandiesRange;
  Ref<Label> gems, stones, clothes;  // with their chance
  Ref<Image> picture;
  Ref<ShopInformationModel> m_model;
  COMPONENT(UIShopInformationPopup, Screen,
            FIELDS(m_nameLabel, m_chestDescription, m_chestGoldRange, m_chestCandiesRange, gems, stones, clothes, picture)
                INJECTED(m_model))
};
