#include "engine/base/Json.h"

#include <map>

#include "engine/base/OrderedMap.h"
#include "engine/testing/Testing.h"

namespace {
enum class Element { None, Fire = 4, Water };
ENUM(Element, None, Fire, Water)

struct Step {
  int id = 7;
  uint8_t small = 1;
  float share = 0.5f;
  DESCRIBE(Step, Nothing, FIELDS(id, small, share))
};

struct Move : Step {
  bool fast = false;
  std::string label = "none";
  Element element = Element::None;
  std::optional<std::string> nick;
  std::vector<Step> steps;
  std::map<Element, int> costs;
  OrderedMap<std::string, double> extras;
  Json custom;
  DESCRIBE(Move, Step, FIELDS(fast, label, nick, steps, costs, extras, custom) NAMED(element, "Type"))
};

struct Tile {
  std::string name;
  std::vector<std::shared_ptr<Tile>> children;
  virtual ~Tile() = default;
  DESCRIBE(Tile, Nothing, FIELDS(name, children))
};
struct BigTile : Tile {
  int rows = 1;
  DESCRIBE(BigTile, Tile, FIELDS(rows))
};
struct OtherTile : Tile {
  DESCRIBE(OtherTile, Tile, )
};

template <class T> T Read(std::string_view text, const JsonChoices& choices = {}) {
  T out;
  EXPECT_EQ(ReadJson(text, out, choices).Text(), "");
  return out;
}
}  // namespace

TEST(Json, ValuesKeepTheirText) {
  for (std::string text :
       {R"({"b":[1,-2.5,true,null,"x\n\"\u0001é"],"a":{},"c":18446744073709551615,"d":1.0,"e":0.1,"f":1e+300})", "[]", "\"\"",
        "-9223372036854775808", "0.30000000000000004"})
    EXPECT_EQ(ParseJson(text).json.Text(), text);
  EXPECT_EQ(Json(0.1f).Text(), "0.1");
  EXPECT_EQ(Json(std::numeric_limits<double>::infinity()).Text(), "null");
  EXPECT_EQ(ParseJson("\"\\ud83d\\ude00\"").json, Json("😀"));
  EXPECT_EQ(Json::Object({{"a", Json::List({1, "b"})}}).Text(2), "{\n  \"a\": [\n    1,\n    \"b\"\n  ]\n}");
}

TEST(Json, BadTextSaysWhatAndWhere) {
  EXPECT_EQ(ParseJson("{\n  \"a\": 1,\n  b\n}").failure, "bad JSON at line 3, column 3: syntax error");
  for (std::string text : {"", "{", "[1,]", "{\"a\":1} x", "\"\\ud83d\"", "\xff", "nul", "1e99999999999"})
    EXPECT_FALSE(ParseJson(text)) << text;
  EXPECT_FALSE(ParseJson(std::string(1'000'000, '[')));
  EXPECT_FALSE(ParseJson("[1, 2, 3]", {.bytes = 5}));
  EXPECT_TRUE(ParseJson("[1, // one\n 2]", {.comments = true}));
}

TEST(Json, RecordsInBothDirections) {
  Move move = Read<Move>(R"({"ID": 3, "share": "0.25", "fast": "True", "label": null, "Type": "fire", "unknown": [{}],
    "steps": [{"id": 1}, {"small": 255}], "costs": {"Fire": 2, "5": 3}, "extras": {"z": 1, "a": 2.5}, "custom": {"any": [1]}})");
  EXPECT_EQ(move.id, 3);
  EXPECT_EQ(move.label, "none");
  EXPECT_EQ(move.steps.at(0).small, 1);
  EXPECT_EQ(WriteJson(move).Text(),
            R"({"id":3,"small":1,"share":0.25,"fast":true,"label":"none","nick":null,)"
            R"("steps":[{"id":1,"small":1,"share":0.5},{"id":7,"small":255,"share":0.5}],"costs":{"Fire":2,"Water":3},)"
            R"("extras":{"z":1.0,"a":2.5},"custom":{"any":[1]},"Type":4})");
  std::string sparse = WriteJson(move, {.leaveNullsOut = true, .enumNames = true}).Text();
  EXPECT_EQ(sparse.find("nick"), std::string::npos);
  EXPECT_NE(sparse.find(R"("Type":"Fire")"), std::string::npos);
  EXPECT_EQ(WriteJson(Read<Move>(sparse)), WriteJson(move));
}

TEST(Json, WhatDoesntFitCostsOnlyItself) {
  Move move;
  Findings wrong = ReadJson(R"({"id": "x", "small": 256, "share": 2, "fast": [], "Type": "Stone", "nick": {},
    "steps": [{"id": 1.5}, 4], "costs": {"Mud": 1}, "extras": 3})",
                            move);
  EXPECT_EQ(wrong.Text(),
            "id: expected a whole number, found a text; small: the number is out of range; "
            "fast: expected yes or no, found a list; nick: expected a text, found an object; "
            "steps[0].id: expected a whole number, found a number; steps[1]: expected an object, found a number; "
            "costs.Mud: expected a whole number, found a text; extras: expected an object, found a number; "
            "Type: expected a whole number, found a text");
  EXPECT_EQ(move.id, 7);
  EXPECT_EQ(move.share, 2);
  EXPECT_FALSE(move.nick);
  EXPECT_EQ(move.steps.size(), 2u);
}

TEST(Json, TakesWhatCanOnlyMeanOneThing) {
  EXPECT_EQ(ParseJson(R"({"a":1,"b":2,"a":{"c":3,"c":4},"b":5})").json.Text(), R"({"a":{"c":4},"b":5})") << "the last one counts";
  std::string many = "{";
  for (int i = 0; i < 40; i++) many += "\"m" + std::to_string(i % 20) + "\":" + std::to_string(i) + ",";
  Json read = ParseJson(many + "\"end\":0}").json;
  EXPECT_EQ(read.members().size(), 21u);
  EXPECT_EQ(read["m7"], Json(27));
  bool turbo = false;
  EXPECT_TRUE(ReadJson("1", turbo).Empty() && turbo);
  EXPECT_FALSE(ReadJson("2", turbo).Empty());
}

TEST(Json, TypeNamesChooseOnlyListedClasses) {
  JsonTypes types;
  types.Add<Tile>("Tile").Add<Tile, BigTile>("BigTile, Common").Add<Move>("Move");
  JsonChoices choices{.types = &types};
  std::string text = R"({"name":"root","children":[{"$type":"BigTile, Common","name":"a","children":[],"rows":4},)"
                     R"({"name":"b","children":[]}]})";
  Tile root = Read<Tile>(text, choices);
  EXPECT_EQ(dynamic_cast<BigTile&>(*root.children.at(0)).rows, 4);
  EXPECT_EQ(dynamic_cast<BigTile*>(root.children.at(1).get()), nullptr);
  EXPECT_EQ(WriteJson(root, choices).Text(), text);

  choices.typeOnAll = true;
  EXPECT_EQ(WriteJson(*root.children.at(1), choices).Text(), R"({"$type":"Tile","name":"b","children":[]})");

  std::string unknown = R"({"children":[{"$type":"Evil","name":"c","children":[{"name":"d"}]}]})";
  EXPECT_EQ(ReadJson(unknown, root, choices).Text(), "children[0]: the class \"Evil\" isn't allowed here");
  EXPECT_EQ(Read<Tile>(unknown).children.at(0)->name, "c");  // without a list of allowed classes, "$type" does nothing
  types.Add<Tile, OtherTile>(JsonTypes::anyOther);
  EXPECT_EQ(Read<Tile>(unknown, choices).children.at(0)->children.at(0)->name, "d");
  EXPECT_EQ(Read<Tile>(R"({"children":[null,{"name":"e"}]})").children.at(0)->name, "e");
}
