#include "game/ui/shop/ShopInformationPopup/UIShopInformationPopup.h"

#include <algorithm>
#include <array>

#include "game/base/DataUtils.h"
#include "game/data/LocalizationManager.h"

namespace {
/// If the chance is 0, the whole line is hidden.
void ShowChance(Label& label, int percent, const std::string& amount) {
  label.object->parent()->SetActive(percent > 0);
  label.SetText(percent >= 100 ? amount : GetLocalizedValueFormat("mall_chance", percent, amount));
}
}  // namespace

Task<> UIShopInformationPopup::OnOpen() {
  const ChestDef& chest = *ChestForSale(*m_model->item);
  m_nameLabel->SetText(GetLocalizedValue(chest.chestName));
  picture->SetSprite(GetSpriteForChest(chest.sprite));
  m_chestDescription->SetText(GetLocalizedValue(chest.description));
  m_chestGoldRange->SetText(FormatAmounts(chest.gold_Min, chest.gold_Max));
  m_chestCandiesRange->SetText(FormatAmounts(chest.candy_Min, chest.candy_Max));
  ShowChance(*gems, chest.gems_Prob, FormatAmounts(chest.gems_Min, chest.gems_Max));
  ShowChance(*stones, chest.stones_Prob, FormatAmounts(chest.stones_Min, chest.stones_Max));
  std::array pieces{chest.clothes_Prob_1, chest.clothes_Prob_2, chest.clothes_Prob_3};  // for one, two and three
  auto least = std::ranges::count(pieces, 100), most = 3 - std::ranges::count(pieces, 0);
  ShowChance(*clothes, chest.clothes_Prob_1, FormatAmounts(std::max(int(least), 1), int(most)));
  return DoneTask();
}
