#include "game/records/social/PacketProtocol.h"

#include "engine/testing/Testing.h"

namespace {
Bytes Join(std::initializer_list<Bytes> parts) {
  Bytes all;
  for (const Bytes& part : parts) all.insert(all.end(), part.begin(), part.end());
  return all;
}
}  // namespace

TEST(PacketProtocol, PutsMessagesTogetherHoweverTheyAreCut) {
  Bytes longest(INT16_MAX, 7), three{1, 2, 3};
  EXPECT_EQ(PacketProtocol::WrapMessage(Bytes(300)).at(0), 0x2C);
  EXPECT_EQ(PacketProtocol::WrapMessage(Bytes(300)).at(1), 0x01);
  Bytes stream = Join({PacketProtocol::WrapMessage(three), PacketProtocol::WrapKeepaliveMessage(),
                       PacketProtocol::WrapMessage(longest), PacketProtocol::WrapMessage(three)});
  for (size_t cut : {stream.size(), size_t(1), size_t(4), size_t(10'000)}) {
    std::vector<Bytes> messages;
    PacketProtocol protocol;
    protocol.MessageArrived = [&](Bytes message) { messages.push_back(std::move(message)); };
    std::span<const uint8_t> left = stream;
    while (!left.empty()) {
      size_t size = std::min(cut, left.size());
      protocol.DataReceived(left.first(size));
      left = left.subspan(size);
    }
    EXPECT_EQ(messages, (std::vector<Bytes>{three, {}, {}, longest, three})) << "in pieces of " << cut;
  }
}

TEST(PacketProtocol, RefusesWrongLengthsForGood) {
  struct {
    int16_t limit;
    Bytes stream;
    const char* violation;
  } cases[] = {
      {0, {0xFF, 0xFF}, "Message length is less than zero"},
      {100, {101, 0}, "Message length 101 is larger than maximum message size 100"},
  };
  for (auto& c : cases) {
    PacketProtocol protocol(c.limit);
    int messages = 0;
    protocol.MessageArrived = [&](const Bytes&) { messages++; };
    protocol.DataReceived(PacketProtocol::WrapMessage(Bytes(100)));
    for (const Bytes& next : {c.stream, Bytes{1, 0, 0}}) {
      try {
        protocol.DataReceived(next);
        ADD_FAILURE() << "took " << c.violation;
      } catch (const ProtocolViolation& violation) {
        EXPECT_STREQ(violation.what(), c.violation);
      }
    }
    EXPECT_EQ(messages, 1);
  }
  EXPECT_THROW(PacketProtocol::WrapMessage(Bytes(INT16_MAX + 1)), WireFailure);
}
