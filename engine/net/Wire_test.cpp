/*
 * Holds the wire form to literal bytes, so that a change which peers would notice fails here.
 * Other tests write random records and read them back, cut them short, offer values outside the
 * limits, and compare the text for the log. Most of them use Everything, which joins a base class,
 * a range, a secret, both sorts of enumeration and nested values, and Written, which turns a value
 * into bytes.
 */
#include "engine/net/Wire.h"

#include "engine/net/WireSample.h"
#include "engine/net/WireText.h"
#include "engine/testing/Testing.h"

// The negative value shows that the sign survives, and the gap between -1 and 7 leaves numbers
// that reading must refuse.
enum class WireTestMood { Calm = -1, Angry = 7 };
ENUM(WireTestMood, Calm, Angry)
enum class WireTestReason { Unknown, Ended };
// Sends this enumeration in two bytes, so Ended is 1, 0 where a WireTestMood takes four.
template <> struct EnumWire<WireTestReason> { using Type = uint16_t; };

namespace {
struct Reward {
  int gold = 0;
  std::optional<std::string> chest = {};
  DESCRIBE(Reward, Nothing, FIELDS(gold, chest))
};
struct Base {
  bool alive = false;
  DESCRIBE(Base, Nothing, FIELDS(alive))
};
// On the wire alive comes first, because the description of Base is written before the fields
// here.
struct Everything : Base {
  uint16_t level = 1;
  WireTestMood mood = WireTestMood::Calm;
  WireTestReason reason = WireTestReason::Unknown;
  std::string ticket;
  std::optional<Reward> reward;
  Bytes payload;
  std::vector<float> times;
  Vec3 place{0, 0, 0};
  DESCRIBE(Everything, Base, RANGED(level, 1, 30) FIELDS(mood, reason) SECRET(ticket) FIELDS(reward, payload, times, place))
};

// Takes ints so that the expectations need no casts. Each is narrowed to a byte.
Bytes BytesOf(std::initializer_list<int> list) { return {list.begin(), list.end()}; }
template <class T> Bytes Written(const T& value) {
  ByteWriter writer;
  writer.Write(value);
  return writer.Take();
}

TEST(Wire, HasTheFormThatPeersKnow) {
  EXPECT_EQ(Written(0x01020304), BytesOf({4, 3, 2, 1}));
  EXPECT_EQ(Written(uint16_t(0xfffe)), BytesOf({0xfe, 0xff}));
  EXPECT_EQ(Written(1.0f), BytesOf({0, 0, 0x80, 0x3f}));
  EXPECT_EQ(Written(true), BytesOf({1}));
  EXPECT_EQ(Written(WireTestMood::Calm), BytesOf({255, 255, 255, 255}));
  EXPECT_EQ(Written(WireTestReason::Ended), BytesOf({1, 0}));
  // The length goes ahead in 16 bits with one added, as 0 stands for no text: the two bytes of "ä"
  // give 3, an empty text gives 1.
  EXPECT_EQ(Written(std::string("ä")), BytesOf({3, 0, 0xc3, 0xa4}));
  EXPECT_EQ(Written(std::string()), BytesOf({1, 0}));
  EXPECT_EQ(Written(std::optional<std::string>()), BytesOf({0, 0}));
  // Bytes follow the same rule with 32 bits, so one byte gives 2.
  EXPECT_EQ(Written(BytesOf({9})), BytesOf({2, 0, 0, 0, 9}));
  EXPECT_EQ(Written(std::optional<Bytes>()), BytesOf({0, 0, 0, 0}));
  EXPECT_EQ(Written(std::optional<Reward>()), BytesOf({0}));
  // First 1 for the record being there, then 5 in four bytes, then 0, 0 for the missing chest.
  EXPECT_EQ(Written(std::optional<Reward>({5, {}})), BytesOf({1, 5, 0, 0, 0, 0, 0}));
  EXPECT_EQ(Written(std::vector<bool>{true, false}), BytesOf({2, 0, 0, 0, 1, 0}));
}

TEST(Wire, ReadsBackWhatItWrote) {
  // A fixed seed, so that a failure comes back on the next run.
  SampleSource source(1);
  for (int i = 0; i < 50; i++) {
    Everything sample;
    FillSample(sample, source);
    Bytes written = Written(sample);
    ByteReader reader(written);
    // Compares bytes rather than records, so Everything needs no operator==.
    EXPECT_EQ(Written(reader.Read<Everything>()), written);
    EXPECT_EQ(reader.left(), 0u);
    // Tries each shorter beginning, even the empty one. None may pass for a whole record.
    for (size_t length = 0; length < written.size(); length++) {
      ByteReader cut{std::span<const uint8_t>(written).first(length)};
      EXPECT_THROW(cut.Read<Everything>(), WireFailure) << "cut after " << length;
    }
  }
}

TEST(Wire, RefusesWhatDoesNotFit) {
  EXPECT_NO_THROW(Written(std::string(maxWireText, 'x')));
  EXPECT_THROW(Written(std::string(maxWireText + 1, 'x')), WireFailure);
  Everything high;
  high.level = 31;
  EXPECT_THROW(Written(high), WireFailure);

  auto read = []<class T>(T value, Bytes bytes) { ByteReader(bytes).Read(value); };
  EXPECT_THROW(read(std::string(), Bytes(40000, 0xff)), WireFailure) << "a text above the limit, though all of it is there";
  // The count is 4294967295 with one byte left, so it is refused before any item is made.
  EXPECT_THROW(read(std::vector<Reward>(), BytesOf({255, 255, 255, 255, 0})), WireFailure);
  EXPECT_THROW(read(WireTestMood::Calm, BytesOf({8, 0, 0, 0})), WireFailure);
  // This is alive as 1 and then level 31, low byte first. Reading stops at the level, one above
  // its highest value.
  Bytes level31 = BytesOf({1, 31, 0});
  EXPECT_THROW(read(Everything(), level31), WireFailure);
  EXPECT_NO_THROW(read(WireTestReason::Ended, BytesOf({9, 0}))) << "an enumeration without names takes any number";
}

TEST(Wire, TellsARecordWithoutItsSecrets) {
  Everything value;
  value.ticket = "secret";
  value.reward = {5, "gold"};
  value.times = {1, 2};
  EXPECT_EQ(WireText(value),
            "{alive false, level 1, mood Calm, reason 0, ticket ***, reward {gold 5, chest \"gold\"}, payload 0 bytes, "
            "times 2 items, place (0 0 0)}");
}
}  // namespace
