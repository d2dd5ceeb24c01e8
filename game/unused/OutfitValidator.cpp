#include "game/unused/OutfitValidator.h"

void OutfitValidator::Validate(OutfitConfig& config) {
  for (const std::shared_ptr<Outfit>& outfit : config.Outfits()) {
    std::vector<std::string> once;
    for (std::string& id : outfit->equippedClothes)
      if (!std::ranges::count(once, id)) once.push_back(std::move(id));
    outfit->equippedClothes = std::move(once);
  }
}
