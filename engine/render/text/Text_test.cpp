// Tests of texts, from their tags to their lines. They need the fonts that the project installs.
#include "engine/base/Text.h"

#include "engine/render/text/TextBlock.h"
#include "engine/render/text/TextShape.h"
#include "engine/testing/Testing.h"

namespace {
MarkedText ReadMarkup(std::string_view text) {
  MarkedText result;
  ::ReadMarkup(text, result);
  return result;
}

MarkedText TextAsItStands(std::string_view text) {
  MarkedText result;
  ::TextAsItStands(text, result);
  return result;
}

std::string Shown(std::string_view text) {
  MarkedText marked = ReadMarkup(text);
  // Narrows each UTF-16 unit to a char, so it suits ASCII only. Lines converts properly with
  // FromUtf16.
  return std::string(marked.text.begin(), marked.text.end());
}

ShapedText Shaped(std::string_view text) { return ShapedText(ReadMarkup(text), "body", false, false); }

/// The lines of a text, separated by /.
std::string Lines(std::string_view text, const TextFlow& flow, Vec2 room) {
  // Needs a name of its own, as the layout refers to it and must not outlive it.
  ShapedText shaped = Shaped(text);
  TextLayout layout(shaped, flow, room);
  std::string lines;
  for (auto& line : layout.lines) {
    size_t length = size_t(line.end - line.begin);
    lines += (lines.empty() ? "" : "/") + FromUtf16(std::u16string_view(shaped.marked.text).substr(size_t(line.begin), length));
  }
  return lines;
}
}  // namespace

TEST(MarkupTest, OnlyKnownTagsVanish) {
  struct {
    std::string_view text, shown;
  } cases[] = {
      {"<b>a</b><i>b</i><color=red>c</color><size=30>d</size><link=\"x\">e</link>", "abcde"},
      {"<color=#12>a</color>", "<color=#12>a</color>"},
      {"1 < 2 <b>and</b> 3 > 2 <", "1 < 2 and 3 > 2 <"},
      {"<<b>>a</i></b>", "<>a</i>"},
      {"<size=0>a<size=-5>b<size=1e9>c", "<size=0>a<size=-5>b<size=1e9>c"},
      {"<sprite=\"nowhere\" index=1><sprite><script>", "<sprite=\"nowhere\" index=1><sprite><script>"},
  };
  // Tags with a value that isn't accepted, such as the colour #12 or the sizes 0, −5 and 1e9, stay
  // in the text as written. So does an end tag whose beginning is missing.
  for (auto& c : cases) EXPECT_EQ(Shown(c.text), c.shown);
  EXPECT_EQ(TextAsItStands("<b>Anna</b>").text, u"<b>Anna</b>");
  // The name contains an end tag that must not close the italics around it. AsMarkup puts an
  // invisible U+2060 after each "<" here, so that no tag is recognised. Two parts remain: the
  // whole name, and " wins".
  MarkedText name = ReadMarkup("<i>" + AsMarkup("<b>Anna</i>") + "</i> wins");
  EXPECT_EQ(name.text,
            u"<\x2060"
            u"b>Anna<\x2060/i> wins");
  EXPECT_EQ(name.parts.size(), 2u);
}

TEST(MarkupTest, TagsNestAndEndTheirOwnKind) {
  MarkedText marked = ReadMarkup("a<color=red>b<color=#00f><b>c</color>d</color>e</b>f");
  // One part for each letter from a to f. The first end tag closes only the blue, so d is red
  // again and still bold although <b> was opened inside. Then e is only bold, and f is plain.
  ASSERT_EQ(marked.parts.size(), 6u);
  EXPECT_EQ(marked.parts[2].format.colour, (Colour{0, 0, 1, 1}));
  EXPECT_EQ(marked.parts[3].format.colour, (Colour{1, 0, 0, 1}));
  EXPECT_TRUE(marked.parts[4].format.bold && !marked.parts[4].format.colour);
  EXPECT_EQ(marked.parts[5].format, TextFormat());
}

TEST(ShapedTextTest, EmojiAreColouredPicturesAmongLetters) {
  struct {
    std::string_view text, marked;  // with [ ] around each picture
  } cases[] = {
      {"Anna 👩‍🚀!", "Anna [👩‍🚀]!"},        // two pictures that are joined
      {"👍🏽🇩🇪 #1", "[👍🏽][🇩🇪] #1"},  // a hand with a colour of skin, and a flag
      {"❤ ❤️ 1 1️⃣ 😀︎",
       "❤ [❤️] 1 [1️⃣] 😀︎"},  // an invisible character chooses between letter and picture
  };
  for (auto& c : cases) {
    ShapedText text = Shaped(c.text);
    std::u16string marked;
    for (size_t i = 0; i < text.letters.size(); i++) {
      size_t begin = size_t(text.letters[i].index);
      // A letter covers the text up to where the next one begins. A joined emoji must therefore be
      // a single letter: if it fell apart, there would be more than one pair of brackets.
      size_t end = i + 1 < text.letters.size() ? size_t(text.letters[i + 1].index) : text.marked.text.size();
      std::u16string part = text.marked.text.substr(begin, end - begin);
      marked += text.runs[text.letters[i].run].face->hasColours() ? u"[" + part + u"]" : part;
    }
    EXPECT_EQ(FromUtf16(marked), c.marked);
  }
}

TEST(ShapedTextTest, AWordComesFromOneFace) {
  for (const char* word : {"Żółć", "πέντε", "Выбери"}) {
    ShapedText text(TextAsItStands(word), "heading", false, false);
    // Letters from different faces can't share a run, so a single run proves that the face didn't
    // change within the word.
    EXPECT_EQ(text.runs.size(), 1u) << word;
  }
}

TEST(TextLayoutTest, LinesEndWhereReadersExpectIt) {
  struct {
    std::string_view text, lines;
    float width;
  } cases[] = {
      {"one two three", "one two /three", 130}, {"one\n\ntwo", "one//two", 0}, {"unbreakable", "unbre/akable", 105},
      {"몬스터를 부화", "몬스터를 /부화", 150}, {"สร้างทีม", "สร้าง/ทีม", 90},  // two words without a blank between them
      {"戦おう。勝利", "戦お/う。勝/利", 110},                              // a full stop must not begin a line
  };
  // A line keeps the blank at which it was wrapped, but not a line break. A width of 0 sets no
  // limit, and a word that is too wide is cut between letters. The widths suit this font at size
  // 32, so another font may need others.
  for (auto& c : cases) EXPECT_EQ(Lines(c.text, {.size = 32}, {c.width, 0}), c.lines);
}

TEST(TextLayoutTest, WhatHasNoRoomShrinksOrEndsInDots) {
  ShapedText text = Shaped("A long sentence that needs some room");
  TextLayout small(text, {.minSize = 10, .maxSize = 60}, {300, 100});
  EXPECT_GT(small.size, 10);
  EXPECT_LT(small.size, 60);
  EXPECT_LE(small.extent.x, 300);
  EXPECT_LE(small.extent.y, 100);
  // Half a unit is the step of the search, so the next size up must already be too high. Without
  // maxSize the given size is taken as it is.
  TextLayout larger(text, {.size = small.size + 0.5f}, {300, 100});
  EXPECT_GT(larger.extent.y, 100);

  TextLayout cut(text, {.size = 30, .maxLines = 1}, {200, 0});
  EXPECT_TRUE(cut.isCut);
  EXPECT_EQ(cut.lines.size(), 1u);
  EXPECT_LE(cut.extent.x, 200);
  // Close to the full 200, as letters of the next word fill the line up before the dots.
  EXPECT_GT(cut.extent.x, 160);
}

TEST(TextLayoutTest, BothDirectionsShareALine) {
  ShapedText text = Shaped("ab שלום 12");
  TextLayout layout(text, {}, {0, 0});
  EXPECT_LT(layout.CaretAt(1).x, layout.CaretAt(2).x);
  // Index 3 is the first Hebrew letter. Reading goes to the left there, so the caret moves left as
  // the index grows.
  EXPECT_GT(layout.CaretAt(3).x, layout.CaretAt(4).x);
  for (int index : {0, 1, 2, 5, 6, 8, 9, 10}) {
    Area caret = layout.CaretAt(index);
    // Where directions meet, two indexes can have their caret at the same place. Positions are
    // compared for this reason, not indexes. The 1 added to y puts the point inside the line.
    EXPECT_NEAR(layout.CaretAt(layout.IndexAt({caret.x, caret.y + 1})).x, caret.x, 0.01f) << index;
  }
}

TEST(TextLayoutTest, CaretsAndLinksAreFoundByPoint) {
  ShapedText text = Shaped("See <link=rules>the rules</link> or\n<link=help>help</link> ");
  TextLayout layout(text, {.align = TextAlign::Center, .place = TextPlace::Middle}, {500, 300});
  // Halfway between two neighbouring carets. Both must be in the same line for this to be a point
  // on the letter.
  auto middleOf = [&](int index) {
    Area from = layout.CaretAt(index), to = layout.CaretAt(index + 1);
    return Vec2((from.x + to.x) / 2, from.y + from.height / 2);
  };
  EXPECT_EQ(layout.LinkAt(middleOf(0)), -1);
  // Indexes count the text without its tags: 6 is the e of "the", and 18 the e of "help", as the
  // line break is 16.
  EXPECT_EQ(text.marked.links[size_t(layout.LinkAt(middleOf(6)))], "rules");
  EXPECT_EQ(text.marked.links[size_t(layout.LinkAt(middleOf(18)))], "help");
  // This point is far above the two lines in the middle of the room. No link is found there, while
  // the next check shows that IndexAt takes the nearest line instead: a point below the text, at
  // the right, gives its end, 22.
  EXPECT_EQ(layout.LinkAt({250, 290}), -1);
  EXPECT_EQ(layout.IndexAt({499, 10}), 22);
  EXPECT_GT(layout.CaretAt(22).x, layout.CaretAt(21).x);  // the caret can stand after a blank at the end
}

TEST(TextShapeTest, TagsColourTheirLettersAndFadeWithTheText) {
  TextBlock block;
  block.Set("ab<color=red>c</color>", false);
  EXPECT_FALSE(block.Set("ab<color=red>c</color>", false));
  Shape shape;
  AddText(shape, block.Shaped(), block.Layout({}, {0, 0}), {0, 0}, 1, {.colour = {0, 0, 1, 0.5f}, .outline = 2});
  ASSERT_EQ(shape.corners.size(), 6 * 4u);  // all outlines come first, so that they are below all letters
  // Three outlines take the first 12 corners, so the letter a begins at 3 × 4 and the red c at 5 ×
  // 4. Red is opaque in the tag, and gets 1 × 0.5 from the text.
  EXPECT_EQ(shape.corners[3 * 4].colour, Colour32({0, 0, 1, 0.5f}));
  EXPECT_EQ(shape.corners[5 * 4].colour, Colour32({1, 0, 0, 0.5f}));
}
