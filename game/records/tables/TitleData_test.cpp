#include "game/records/tables/TitleData.h"

#include "engine/base/Codec.h"
#include "engine/testing/Testing.h"
#include "game/records/TextCodec.h"
#include "game/records/tables/RewardDefs.h"

TEST(TitleData, OnlyNewAndNewerKeysAreFetched) {
  std::vector<ManifestEntry> local{{"A", 2}, {"B", 1}, {"D", 5}}, remote{{"A", 2}, {"B", 3}, {"C", 1}, {"D", 4}};
  EXPECT_EQ(DiffManifests(local, remote), (std::vector<std::string>{"B", "C"}));
  EXPECT_EQ(DiffManifests({}, remote), (std::vector<std::string>{"A", "B", "C", "D"}));
  EXPECT_TRUE(DiffManifests(local, {}).empty());
}

TEST(TitleData, PlainAndCompressedTablesReadAlike) {
  std::string table = "id,Sprite,eggTag,Name,unknown\r\n1,egg,2,two\\nlines \"é\"\r\n,skipped\r\n\n2\r\n";
  Findings report;
  for (auto& value : {table, Compress(table)}) {
    std::vector<EggDef> eggs;
    EXPECT_TRUE(DeserializeFromTitleDataCSV("EggDefs", {{"EggDefs", value}}, eggs, report)) << report.Text();
    ASSERT_EQ(eggs.size(), 2u);
    EXPECT_EQ(eggs[0].Name, "two\nlines \"é\"");
    EXPECT_EQ(eggs[0].eggTag, EggTag::RARE);
    EXPECT_EQ(eggs[1].eggTag, EggTag::COMMON);
  }
}

TEST(TitleData, CurvesReadTheirLastRowBeyondIt) {
  std::vector<CurveData> curves;
  EXPECT_TRUE(ReadCurveData("level,hp,mp\r\n1,10,1.5\r\n3,30,2\r\nlost,row", curves).Empty());
  ASSERT_EQ(curves.size(), 2u);
  EXPECT_EQ(curves[1].name, "mp");
  EXPECT_EQ(curves[0][1], 10);
  EXPECT_EQ(curves[0][2], 30);
  EXPECT_EQ(curves[1][99], 2);
}

TEST(TextCodec, TextsComeBack) {
  for (const std::string& text : {std::string(), std::string("abc"), std::string("Ärger 🐾 \0x", 14), std::string(100000, 'a'),
                                  std::string(4095, 'a') + "🐾"}) {
    std::string packed = Compress(text);
    EXPECT_TRUE(IsCompressed(packed));
    EXPECT_EQ(Decompress(packed), text);
  }
  EXPECT_EQ(Gunzip(*FromBase64(Compress("abc")), 100), std::string("a\0b\0c\0", 6));
  EXPECT_EQ(PlainText("[]"), "[]");
}

TEST(TextCodec, DamageAndHugeTextsAreRefused) {
  std::string bomb = Compress(std::string(1 << 20, 'a'));
  EXPECT_LT(bomb.size(), 10000u);
  EXPECT_EQ(Decompress(bomb, 1 << 20), std::nullopt);
  EXPECT_TRUE(Decompress(bomb, 2 << 20));
  for (const std::string& text :
       {std::string("H4sI"), bomb.substr(0, bomb.size() / 2), std::string("no base 64!"), ToBase64(Gzip("odd"))})
    EXPECT_EQ(Decompress(text), std::nullopt) << text;
}
