#include "game/records/social/SocialMessages.h"

#include "engine/testing/Testing.h"

namespace SocialServer {
TEST(SocialMessages, StandOnTheWireAsTheServerExpects) {
  EXPECT_EQ(MessageOf(PlayerRequestBase{7, PlayerRequestTypes::Ping, {}}), (Bytes{7, 0, 0, 0, 13, 0}));

  AddFriendResponse refused;
  refused.type = PlayerRequestTypes::AddFriend;
  refused.id = 258;
  refused.CustomData = "no";
  refused.BinData = {9};
  refused.ErrorCode = AddFriendErrorCode::FriendMaxFriends;
  EXPECT_EQ(MessageOf(refused), (Bytes{0, 7, 2, 1, 0, 0, 0, 2, 'n', 'o', 1, 0, 0, 0, 9, 2}));

  PresenceStateChangedEvent presence{"p", PlayerPresenceState::InGame, "Ann", 3, 1};
  EXPECT_EQ(MessageOf(ServerEvent(presence)), (Bytes{2, 2, 1, 'p', 2, 3, 'A', 'n', 'n', 3, 0, 1, 0}));
  Invitation invitation{Invitation::Type::ChallengeRequest, "-5", "Ann", "a", "b", Invitation::InvitationStates::Declined};
  EXPECT_EQ(MessageOf(ServerEvent(InvitationUpdatedEvent{invitation, 1})),
            (Bytes{2, 3, 1, 2, '-', '5', 3, 'A', 'n', 'n', 1, 'a', 1, 'b', 3, 1, 0}));
}

TEST(SocialMessages, TextsMayHaveAnyLength) {
  for (size_t length : {0, 127, 128, 200, 20'000}) {
    SocialWriter writer;
    writer.Write(std::string(length, 'x'));
    Bytes written = writer.Take();
    EXPECT_EQ(written.size(), length + (length < 128 ? 1 : length < 16'384 ? 2 : 3));
    EXPECT_EQ(SocialReader(written).Read<std::string>().size(), length);
  }
  for (const Bytes& broken : {Bytes{0xC8}, Bytes{2, 'x'}, Bytes{0xFF, 0xFF, 0xFF, 0xFF, 0x0F, 'x'}, Bytes(9, 0x80)})
    EXPECT_THROW(SocialReader(broken).Read<std::string>(), WireFailure);
}

TEST(SocialMessages, AnEventThatIsNotWholeIsNone) {
  Bytes whole = MessageOf(ServerEvent(FriendRemovedEvent{{"a", "Ann", PlayerPresenceState(9)}, 3, 4}));
  auto read = [](std::span<const uint8_t> message) {
    SocialReader reader(message.subspan(1));
    return ReadServerEvent(reader);
  };
  auto removed = std::get<FriendRemovedEvent>(read(whole).value());
  EXPECT_EQ(removed.Friend.DisplayName + std::to_string(int(removed.Friend.PresenceState)), "Ann0");
  EXPECT_EQ(removed.PendingFriendRequestsCount, 4);
  for (size_t size = 1; size < whole.size(); size++) EXPECT_FALSE(read(std::span(whole).first(size)));
  EXPECT_FALSE(read(Bytes{2, 6, 0, 0, 0, 0, 0, 0}));
}

}  // namespace SocialServer
