#include "game/unused/OutfitValidator.h"

#include "engine/testing/Testing.h"

TEST(OutfitValidator, LeavesEachGarmentOnce) {
  OutfitConfig config;
  config.Outfits()[3]->equippedClothes = {"cap", "shirt", "cap", "shoes", "shirt"};
  OutfitValidator::Validate(config);
  EXPECT_EQ(config.Outfits()[3]->equippedClothes, (std::vector<std::string>{"cap", "shirt", "shoes"}));
}
