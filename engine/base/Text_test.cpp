#include "engine/base/Text.h"

#include "engine/base/Csv.h"
#include "engine/base/Format.h"
#include "engine/testing/Testing.h"

TEST(Text, SixteenBitUnitsAndBack) {
  EXPECT_EQ(ToUtf16("aé😀"), u"aé😀");
  EXPECT_EQ(FromUtf16(u"aé😀"), "aé😀");
  EXPECT_EQ(Utf16Length("aé😀"), 4u);
  EXPECT_EQ(ToUtf32("a😀").size(), 2u);
  EXPECT_EQ(FromUtf32(U"a😀"), "a😀");
  for (char16_t half : {char16_t(0xD83D), char16_t(0xDE00)}) EXPECT_EQ(FromUtf16(std::u16string{u'a', half, u'b'}), "a\uFFFDb");
  EXPECT_EQ(ToUtf16("a\xF0\x9F"), u"a\uFFFD");
}

TEST(Text, ComparingAndCutting) {
  EXPECT_TRUE(Iequals("MonsterSkin_A", "monsterskin_a"));
  EXPECT_FALSE(Iequals("É", "é"));
  EXPECT_TRUE(Icontains("ServerSideError", "sideERR"));
  EXPECT_LT(Collate("élan", "Zebra"), 0);
  EXPECT_EQ(Trim("  a b\r\n"), "a b");
  EXPECT_EQ(Trim(",,", ","), "");
  EXPECT_EQ(Trim(",a,b,,", ","), "a,b");
  EXPECT_EQ(Split("a,,b,", ','), (std::vector<std::string_view>{"a", "", "b", ""}));
  EXPECT_EQ(Replace("a\\nb\\n", "\\n", "\n"), "a\nb\n");
}

TEST(Number, TextsWithoutLocale) {
  EXPECT_EQ(ParseNumber<int>(" +12 "), 12);
  EXPECT_EQ(ParseNumber<float>("-2.5e1"), -25);
  for (const char* text : {"", "1.5", "2147483648", "1 2", "+-1", "x"}) EXPECT_FALSE(ParseNumber<int>(text)) << text;
  for (const char* text : {"2,2", "nan", "inf", "1e999"}) EXPECT_FALSE(ParseNumber<double>(text)) << text;
  EXPECT_EQ(Shortest(499 / 100.0f), "4.99");
  EXPECT_EQ(Shortest(0.05f * 100), "5");
  EXPECT_EQ(Shortest(1 / 3.0f), "0.3333333");
  EXPECT_EQ(Shortest(16777216.0f), "16777216");
  EXPECT_EQ(Shortest(0.1), "0.1");
  EXPECT_EQ(Shortest(-0.0f), "0");
}

TEST(Number, ConversionsHaveDefinedResults) {
  double infinity = std::numeric_limits<double>::infinity();
  EXPECT_EQ(ToInt(std::nan("")), 0);
  EXPECT_EQ(ToInt(-2.9), -2);
  EXPECT_EQ(CeilToInt(infinity), INT32_MAX);
  EXPECT_EQ(ToInt(-1e20), INT32_MIN);
  EXPECT_EQ((Saturate<uint8_t>(-5)), 0);
  EXPECT_EQ((Saturate<int64_t>(9.3e18f)), INT64_MAX);
  EXPECT_EQ((Saturate<uint32_t>(4294967295.0)), UINT32_MAX);
  EXPECT_EQ(RoundToInt(2.5), 2);
  EXPECT_EQ(RoundToInt(3.5), 4);
  EXPECT_EQ(SaturateSubtract(INT32_MIN, 1), INT32_MIN);
  EXPECT_EQ(SaturateSubtract(1u, 2u), 0u);
  EXPECT_EQ(SaturateAdd(INT32_MAX, 1), INT32_MAX);
  EXPECT_EQ(SaturateMultiply(INT32_MIN, -1), INT32_MAX);
  EXPECT_EQ(WrapAdd(INT32_MAX, 1), INT32_MIN);
}

TEST(Format, HolesOfContentTexts) {
  struct Case {
    std::string got, expected;
  };
  for (auto& [got, expected] : std::vector<Case>{
           {FormatText("{1} hits for {0:0.#} s, {{{0}}}", 2.04f, "Fire"), "Fire hits for 2 s, {2.04}"},
           {FormatText("{0}:{1:00}", 3, 7), "3:07"},
           {FormatText("{0:d}h {1:d}m", -2, 30), "-2h 30m"},
           {FormatText("{0:0}|{1:0}|{2:0}", 2.5f, -0.4, 999.5), "3|0|1000"},
           {FormatText("{0:n2}% {1:n3}", 50.0f, 12345.6789), "50.00% 12,345.679"},
           {FormatText("{0:#,0} {1:#,0}", 1234567, 12), "1,234,567 12"},
           {FormatText("{0:0.##}", 0.35f), "0.35"},
           {FormatText("{0} {1}", true, int64_t(1) << 40), "True 1099511627776"},
           {FormatNumber(12000, "#,0", ' '), "12 000"},
           {FormatNumber(5, "# ##0"), " 5"},
           {FormatNumber(1234567, "# ##0"), "1234 567"},
       })
    EXPECT_EQ(got, expected);
  std::string failure;
  EXPECT_EQ(FormatValues("{0} {1}", std::array{FormatValue(1)}, &failure), "FORMAT_ERROR");
  EXPECT_EQ(failure, "no value for {1} in \"{0} {1}\"");
  for (const char* bad : {"{0", "0}", "{}", "{x}", "{0:q}", "{-1}"}) EXPECT_EQ(FormatText(bad, 1), "FORMAT_ERROR") << bad;
}

namespace {
enum class RowKind { Small, Big };
struct Row {
  int id = 5;
  float share = 0.5f;
  std::string text = "none";
  RowKind kind = RowKind::Small;
  bool flag = false;
  DESCRIBE(Row, Nothing, FIELDS(id, share, text, kind, flag))
};
}  // namespace

TEST(Csv, PlainTables) {
  std::vector<Row> rows;
  EXPECT_TRUE(ReadCsv("\xEF\xBB\xBFtext,id,Share,kind\r\n\"a\\nb\",1,9,1\r\n\n,2,3,4\nlast,2", rows).Empty());
  ASSERT_EQ(rows.size(), 2u);
  EXPECT_EQ(rows[0].text, "\"a\nb\"");
  EXPECT_EQ(rows[0].share, 0.5f);
  EXPECT_EQ(rows[0].kind, RowKind::Big);
  EXPECT_EQ(rows[1].id, 2);
  EXPECT_EQ(WriteCsv(rows), "id,share,text,kind,flag\n1,0.5,\"a\nb\",1,False\n2,0.5,last,0,False\n");
  for (const char* empty : {"", "id,text", "id,text\n"}) {
    rows.clear();
    EXPECT_TRUE(ReadCsv(empty, rows).Empty());
    EXPECT_TRUE(rows.empty());
  }
}

TEST(Csv, FindingsNameRowAndColumn) {
  std::vector<Row> rows;
  Findings wrong = ReadCsv("id,text,flag\n1,a,0\nx,b\n1,2,3,4\n\r\n", rows);
  EXPECT_EQ(wrong.Text(),
            "row 2, flag: a member of this kind has no column; row 3, id: no number for this column: \"x\"; "
            "row 4: more cells than columns; row 4, flag: a member of this kind has no column; "
            "row 5, id: no number for this column: \"\"");
  EXPECT_EQ(rows[1].id, 5);
}
