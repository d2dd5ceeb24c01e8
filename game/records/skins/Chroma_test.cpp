#include "engine/testing/Testing.h"
#include "game/records/TextValues.h"
#include "game/records/skins/GeneratedChroma.h"
#include "game/records/skins/SkinDefs.h"

TEST(Chroma, ColoursAreTexts) {
  EXPECT_EQ(ToText({1, 0.5f, 0, 1}), "#FF8000FF");
  EXPECT_EQ(ToText({2, -1, 1 / 255.0f, 0}), "#FF000100");
  Chroma chroma;
  ReadJson(R"({"color1":["#FF0000FF","#00ff00"],"color1_Top":["#0000ffff"],"name":"sunny"})", chroma).ThrowIfAny();
  EXPECT_EQ(chroma.GetColor1(1), (Colour{0, 1, 0, 1}));
  EXPECT_EQ(chroma.GetColor1(9), (Colour{1, 0, 0, 1}));
  EXPECT_EQ(chroma.GetColor1_Top(9), (Colour{0, 0, 0, 0}));
  EXPECT_EQ(WriteJson(chroma)["color1"].Text(), R"(["#FF0000FF","#00FF00FF"])");
}

TEST(Chroma, SlotsKeepTheirColoursWithoutNewOnes) {
  Chroma_v2 chroma;
  ReadJson(R"({"colors":[["red","green"],["blue"]]})", chroma).ThrowIfAny();
  ReadJson(R"({"colors":[[],["white"]],"probability":2})", chroma).ThrowIfAny();
  EXPECT_EQ(chroma.colors[0].size(), 2u);
  EXPECT_EQ(chroma.GetColor(1, 0), (Colour{1, 1, 1, 1}));
  EXPECT_EQ(chroma.GetColor(3, 5), (Colour{0, 0, 0, 1}));
  ExpectLog("Chroma - GetColor - Invalid selectedColorOption 5");
  EXPECT_EQ(chroma.GetColor(0, 5), chroma.colors[0][0]);
  EXPECT_FALSE(Chroma_v2::ColorIsGradient(7));
  EXPECT_TRUE(Chroma_v2::ColorIsGradient(8));
}

TEST(Chroma, GeneratedOptionsComeAsTexts) {
  EXPECT_EQ(GeneratedChromaOption::FromText("[2,0,1,1,0,0,0,0,0,0,0,0,3]"),
            (GeneratedChromaOption{2, {0, 1, 1, 0, 0, 0, 0, 0, 0, 0, 0, 3}}));
  EXPECT_EQ(GeneratedChromaOption::FromText("[1]"), (GeneratedChromaOption{1}));
  for (const char* text : {"[]", "1", "[1,\"x\"]", "[1,2,3,4,5,6,7,8,9,10,11,12,13,14]"})
    EXPECT_EQ(GeneratedChromaOption::FromText(text), std::nullopt) << text;

  ExpectLog("the list read from JSON doesn't have 3 entries");
  ExpectLog("Skin summer: the colour option \"?\" can't be read");
  SkinGeneratedChromas summer({"summer", {"[1]", "?"}});
  EXPECT_TRUE(summer.generatedChromaOptions[0]);
  EXPECT_FALSE(summer.generatedChromaOptions[1] || summer.generatedChromaOptions[2]);
}

TEST(Chroma, SkinsFallBackToTheirFirstVariant) {
  MonsterSkinDef skin;
  EXPECT_EQ(skin.GetChroma(1), Chroma());
  skin.Chromas.resize(3);
  skin.Chromas[0].name = "first";
  for (int index : {7, -1, 0}) EXPECT_EQ(skin.GetChroma(index).name, "first");
  EXPECT_TRUE(skin.Customizable());

  FamilySkinDef family;
  ReadJson(R"({"Id":"base","SkinDefs":{"4":{"hitBoxSize":"1,2,3","monsterSkinPrefab_Front":"monsters/Puddlepup"}}})", family)
      .ThrowIfAny();
  EXPECT_EQ(family.SkinDefs["4"].hitBoxSize, Vec3(1, 2, 3));
  EXPECT_EQ(family.SkinDefs["4"].monsterSkinPrefab_Front.address, "monsters/Puddlepup");
}
