#include "game/ui/trainer/dressing/WornLook.h"

#include "engine/testing/Testing.h"
#include "game/data/TestGameData.h"

namespace {
using Clothes = std::vector<std::string>;

struct WornLookTest : testing::Test {
  TestGameData data;
  const Skin& girl = GameDataManager::Instance().Defaults->Skin_Female;
  static Clothes Sorted(const WornLook& look) {
    Clothes clothes = look.Outfit.equippedClothes;
    std::ranges::sort(clothes);
    return clothes;
  }
};
}  // namespace

TEST_F(WornLookTest, NobodyIsNakedOrInTwoJackets) {
  WornLook look = WornLook::Of(girl, {{"f_shirt_stripes", "f_trousers_jeans"}});
  look.PutOn(FindVisual("f_jacket_lagoon"));
  look.PutOn(FindVisual("f_jacket_bomber"));
  EXPECT_EQ(Sorted(look), (Clothes{"f_jacket_bomber", "f_shirt_stripes", "f_trousers_jeans"}));
  for (const char* id : {"f_jacket_bomber", "f_shirt_stripes", "f_trousers_jeans"}) look.TakeOff(FindVisual(id));
  EXPECT_EQ(Sorted(look), (Clothes{"f_shirt_plain", "f_trousers_plain"}));
  look.PutOn(FindVisual("f_hair_twins"));
  EXPECT_EQ(look.Skin.hairId, "f_hair_twins");
  EXPECT_EQ(look.Outfit.equippedClothes.size(), 2u);
}

TEST_F(WornLookTest, StoredOutfitsAreRepairedAsTheFigureDoesIt) {
  const Outfit& plain = GameDataManager::Instance().Defaults->DefaultOutfit_Female;
  for (const Clothes& impossible : {Clothes{}, Clothes{"f_shirt_stripes", "m_cap_red"}, Clothes{"nothing"}})
    EXPECT_EQ(Sorted(WornLook::Of(girl, {impossible})), Sorted({girl, plain}));
  EXPECT_EQ(Sorted(WornLook::Of(girl, {{"f_shirt_stripes", "f_shirt_plain"}})), (Clothes{"f_shirt_stripes", "f_trousers_plain"}))
      << "the first one counts";
}

TEST_F(WornLookTest, TheOtherGenderKeepsTheColours) {
  WornLook look = WornLook::Of(girl, {});
  look.PutOn({.id = "", .kind = PieceKind::SkinColour, .number = 3});
  look.PutOn({.id = "", .kind = PieceKind::Gender, .number = int(Gender::MALE)});
  EXPECT_EQ(look.Skin.skinColorIndex, 3);
  EXPECT_EQ(look.Skin.hairId, "m_hair_short");
  EXPECT_TRUE(look.Outfit.equippedClothes.at(0).starts_with("m_"));
}

TEST_F(WornLookTest, ListsLeaveOutTheGuidesThings) {
  VisualDefs jackets = GetVisualsForCategories(Gender::FEMALE, {"JACKETS"});
  EXPECT_GT(jackets.size(), 10u);
  for (const VisualDef& jacket : jackets) EXPECT_TRUE(jacket->gender == Gender::FEMALE && jacket->Id != "f_jacket_zazeda");
  EXPECT_TRUE(GetVisualsForCategories(Gender::FEMALE, {}).empty());
}
