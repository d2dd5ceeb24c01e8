#include "game/ui/shop/MonsterMallScreen/UIContainer.h"

#include "engine/assets/AssetStore.h"
#include "game/data/LocalizationManager.h"
#include "game/data/ShopElements.h"

void UIContainer::Initialize(const Container& shelf, std::string_view awningColour) {
  nameLabel->SetText(GetLocalizedValue(shelf.Name));
  m_end = EndOf(shelf);
  time->Until(m_end);
  content->SetRows(shelf.Rows);
  awning->SetSprite(Assets().Now<Sprite>("mall/awning_" + std::string(awningColour)));
}
