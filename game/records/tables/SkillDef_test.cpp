/*
 * Checks how skills and buffs that were read from JSON scale, convert and look up their
 * parameters, and how names become ids. Read() turns one shared text into either a SkillDef or a
 * BuffDef and throws if reading reports anything. The scaled results follow from that text: damage
 * is 10, and a level of Fire adds 2 and then a tenth.
 */
#include "game/records/tables/SkillDef.h"

#include "engine/testing/Testing.h"
#include "game/records/tables/BuffDef.h"

namespace {
constexpr const char* scaled = R"({"name":"abc","buffName":"abc","interruptFlagsList":["Cast","Attack"],
  "custom":{"damage":10,"half":2.5,"text":"7","yes":"True","word":"up","list":["a","b"]},
  "attributeScaledParams":[{"paramName":"damage","attribute":"Fire","perLevelScaleAbs":2,"perLevelScalePctg":0.1}],
  "perLevelParams":{"damage":[5,7],"none":[]}})";

template <class T> T Read(std::string_view json) {
  T def;
  ReadJson(json, def).ThrowIfAny();
  return def;
}
}  // namespace

TEST(SkillDef, ParametersGrowWithAttributes) {
  auto skill = Read<SkillDef>(scaled);
  auto buff = Read<BuffDef>(scaled);
  AttributeLevels levels{{Attribute::Fire, ModifiableIntStat(3)}};
  // 10 + 2 * 3 = 16, times 1.1 for each of three levels, is 21.296. The skill's whole-number
  // version cuts the growth at each level and gets 19, while the buff's gives 21.
  EXPECT_FLOAT_EQ(skill.GetScaledCustomDataFloat("damage", levels), 21.296f);
  EXPECT_EQ(skill.GetScaledCustomDataInt("damage", levels), 19);
  EXPECT_EQ(buff.GetScaledCustomDataInt("damage", levels), 21);
  EXPECT_EQ(skill.GetScaledCustomDataFloat("damage", {}), 10);
  EXPECT_EQ(skill.GetScaledCustomDataFloat("nothing", levels), 0);
  // Level 9 is past the end of the list, so its last value, 7, is the base, and 2 * 3 is added to
  // it.
  EXPECT_FLOAT_EQ(buff.GetScaledCustomDataForLevel("damage", levels, 9), (7 + 6) * 1.331f);

  // 3 - 20 counts as level 0, not as a negative one, which leaves the plain 10.
  levels[Attribute::Fire].AddBonusAbsolute(-20);
  EXPECT_EQ(skill.GetScaledCustomDataInt("damage", levels), 10);
  levels[Attribute::Fire].SetBaseValue(INT32_MAX);  // a peer may send any level
  EXPECT_EQ(skill.GetScaledCustomDataInt("damage", levels), INT32_MAX);
}

TEST(SkillDef, TakesWhatCanOnlyMeanOneThing) {
  // 5 is Cast (1) and Attack (4) together.
  for (const char* json : {R"({"isTurbo":1,"interruptFlags":"Cast, Attack"})", R"({"isTurbo":"true","interruptFlags":5})"}) {
    auto skill = Read<SkillDef>(json);
    EXPECT_TRUE(skill.isTurbo) << json;
    EXPECT_EQ(skill.interruptFlags, InterruptFlags(5)) << json;
  }
}

TEST(SkillDef, ParametersConvert) {
  auto skill = Read<SkillDef>(scaled);
  EXPECT_EQ(skill.GetCustomDataInt("half"), 2);
  EXPECT_EQ(skill.GetCustomDataFloat("text"), 7);
  EXPECT_TRUE(skill.GetCustomDataBool("yes"));
  EXPECT_EQ(skill.GetCustomDataString("list"), R"(["a","b"])");
  EXPECT_EQ(skill.GetCustomDataString("nothing"), "");
  EXPECT_EQ(Read<BuffDef>(scaled).GetCustomDataStringList("list"), (std::vector<std::string>{"a", "b"}));
  EXPECT_TRUE(skill.DoesDamage());
  skill.SetCustomDataInt("half", 4);
  EXPECT_EQ(skill.GetCustomDataInt("half"), 4);

  ExpectLog("skillDef - key speed3 not found in customData dictionary");
  ExpectLog("skillDef - key word is no number in customData dictionary");
  // The second round must log nothing new. The first key is put together anew in each round, so
  // what was already logged has to be recognized by its text, not by its address.
  for (int frame = 0; frame < 2; frame++) {
    EXPECT_EQ(skill.GetCustomDataFloat("speed" + std::to_string(3)), 0);
    EXPECT_EQ(skill.GetCustomDataFloat("word"), 0);
  }
  EXPECT_EQ(LoggedLines().size(), 2u);
}

TEST(SkillDef, BuffsByLevelAndById) {
  auto buff = Read<BuffDef>(scaled);
  // Levels count from 1, and those outside the list get the value at its nearer end.
  for (auto [level, value] : {std::pair{0, 5}, {1, 5}, {2, 7}, {9, 7}})
    EXPECT_EQ(buff.GetCustomDataForLevel("damage", level), value);
  EXPECT_EQ(buff.GetCustomDataForLevel("none", 1), 0);

  // Fixed numbers make a changed hash fail while this is being compiled.
  static_assert(NameHash("abc") == 1099313834 && NameHash("") == 371857150 && NameHash("EnergyBlastCharge") == -978769620);
  EXPECT_EQ(NameHash(std::string_view("abc\0d", 5)), NameHash("abc"));
  // This letter is two bytes in UTF-8 but a single UTF-16 unit, so only the first lane changes.
  EXPECT_EQ(NameHash("é"), int32_t((5381u * 33 ^ 0xE9) + 5381u * 1566083941u));
  EXPECT_EQ(buff.ID(), NameHash("abc"));
  EXPECT_EQ(Read<SkillDef>(scaled).buffDebuff(), buff.ID());
  EXPECT_EQ(SkillDef().buffDebuff(), 0);
}

TEST(SkillDef, FlagsStatsAndJson) {
  auto skill = Read<SkillDef>(scaled);
  skill.ProcessInterruptFlags();
  EXPECT_EQ(uint32_t(skill.interruptFlags), 5u);
  EXPECT_TRUE(skill.HasInterruptFlag(InterruptFlags::Cast));
  EXPECT_FALSE(skill.HasInterruptFlag(InterruptFlags::Movement));
  // None asks for no bits, so the test for it holds whatever the skill has.
  EXPECT_TRUE(skill.HasInterruptFlag(InterruptFlags::None));
  Json written = WriteJson(skill);
  EXPECT_EQ(written["attributeScaledParams"][size_t(0)]["attribute"], Json("Fire"));
  EXPECT_EQ(WriteJson(Read<SkillDef>(written.Text())), written);

  ModifiableIntStat stat(7);
  // 7 * 1.5 = 10.5 is cut to 10. The later bonus of -20 would make the total negative, and it
  // stops at 0.
  stat.AddBonusPercent(0.5f);
  EXPECT_EQ(stat.GetTotalValue(), 10);
  stat.AddBonusAbsolute(-20);
  EXPECT_EQ(stat.GetTotalValue(), 0);

  auto curves = SkillDef::ToDictionary<CurveParamsPerMonster>(ParseJson(R"({"default":{"curveName":"a","flightTime":2}})").json);
  EXPECT_EQ(curves.at("default").flightTime, 2);
}
