// Tests the connection to the social server, with a server that can send anything.
#include "game/connectivity/social/SocialClient.h"

#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/MainLoop.h"
#include "engine/objects/World.h"
#include "engine/testing/Testing.h"
#include "game/base/DateTimeHelper.h"
#include "game/base/GameConfig.h"
#include "game/connectivity/social/SocialClientService.h"
#include "localworld/TcpServer.h"

namespace {
using Type = SocialServer::PlayerRequestTypes;

Bytes Frame(const Bytes& message) { return PacketProtocol::WrapMessage(message); }
template <class R> Bytes AnswerTo(const SocialServer::PlayerRequestBase& request, R response = {}, bool success = true) {
  response.type = request.type;
  response.id = request.id;
  response.success = success;
  return Frame(SocialServer::MessageOf(response));
}

/// True also if the task has failed.
template <class T> bool HasEnded(const Task<T>& task) try {
  return task.Done() && (task.Get(), true);
} catch (const std::exception&) {
  return true;
}

/// A server that answers each request with the bytes that `answer` gives.
struct TalkingServer : TcpServer {
  using Request = SocialServer::PlayerRequestBase;
  std::function<Bytes(const Request&)> answer;
  PacketProtocol protocol;
  uint64_t client = 0;  // the newest client

  TalkingServer() {
    answer = [](const Request& request) { return Good(request); };
    connected.Connect(this, [this](uint64_t line) {
      client = line;
      protocol = PacketProtocol();
      protocol.MessageArrived = [this](const Bytes& message) {
        Bytes said = answer(SocialReader(message).Read<Request>());
        if (!said.empty()) Send(client, said);
      };
    });
    received.Connect(this, [this](uint64_t line, const Bytes& bytes) {
      if (line == client) protocol.DataReceived(bytes);
    });
  }
  /// Answers correctly. An event about an invitation follows the friend list.
  static Bytes Good(const Request& request) {
    if (request.type == Type::Authenticate) {
      SocialServer::AuthenticateResponse welcome;
      welcome.ServerTime = "2024-05-17T09:41:07.0312000Z";
      welcome.ConnectedFriendsCount = 1;
      return AnswerTo(request, welcome);
    }
    if (request.type != Type::GetFriendList) return AnswerTo<SocialServer::PlayerResponseBase>(request);
    SocialServer::PlayerResponseBase list;
    std::string packed = Gzip(R"([{"PlayerId":"a","DisplayName":"Ann","PresenceState":9,"CurrentConfirmationStatus":1},{}])");
    list.BinData = Bytes(packed.begin(), packed.end());
    Bytes bytes = AnswerTo(request, list);
    Invitation invitation{Invitation::Type::ChallengeRequest, "7", "Ann", "a", "me"};
    Bytes event = Frame(SocialServer::MessageOf(SocialServer::ServerEvent(SocialServer::InvitationUpdatedEvent{invitation, 1})));
    bytes.insert(bytes.end(), event.begin(), event.end());
    return bytes;
  }
};

struct SocialClientTest : testing::Test {
  TalkingServer server;
  SocialClient client;
  std::string story;
  MainLoop& loop = MainLoop::Get();

  SocialClientTest() {
    client.address = "127.0.0.1";
    client.port = server.port();
    client.DisconnectedFromServerEvent.Connect(client,
                                               [this](DisconnectReason reason) { story += std::string(NameOf(reason)) + " "; });
    client.ConnectionQualityChangedEvent.Connect(
        client, [this](ConnectionQuality quality) { story += std::string(NameOf(quality)) + " "; });
    client.ChallengeRequestReceivedEvent.Connect(client, [this] { story += "invited "; });
  }
  bool Until(std::function<bool()> condition) { return loop.RunUntil(condition, 10); }
  Task<bool> Begin() { return client.ConnectWithCredentialsAsync("me", "token"); }
  bool Connect() {
    Task<bool> connecting = Begin();
    EXPECT_TRUE(Until([&] { return connecting.Done(); }));
    return connecting.Get();
  }
  /// Updates the client as frames do, until the condition is true.
  bool UpdatesUntil(std::function<bool()> condition) {
    for (int i = 0; i < 20'000 && !condition(); i++) {
      loop.RunUntil([] { return false; }, 0.001);
      client.Update();
    }
    return condition();
  }
};
}  // namespace

TEST_F(SocialClientTest, AsksAndIsTold) {
  Task<bool> first = Begin(), second = Begin();
  EXPECT_THROW(client.NotifyInMenuAsync().Get(), NotConnectedException);
  EXPECT_TRUE(Until([&] { return first.Done() && second.Done(); }));
  EXPECT_TRUE(first.Get() && second.Get());
  EXPECT_EQ(client.player().ConnectedFriendsCount, 1);
  EXPECT_LT((DateTimeHelper::UtcNow() - *DateTime::Parse("2024-05-17T09:41:07Z")).TotalSeconds(), 60);
  DateTimeHelper::Reset();

  auto list = client.GetFriendListAsync();
  EXPECT_TRUE(Until([&] { return !story.empty(); }));
  EXPECT_EQ(story, "invited ");
  ASSERT_EQ(client.player().GetFriends().size(), 1u) << "nobody without an id";
  EXPECT_EQ(client.player().GetFriend("a")->PresenceState, PlayerPresenceState::Offline);
  EXPECT_EQ(client.player().PendingFriendRequestsCount, 1);
  client.Disconnect(DisconnectReason::ManualDisconnection);
  EXPECT_EQ(story, "invited ManualDisconnection ");
  for (const std::string& line : LoggedLines()) EXPECT_EQ(line.find("token"), line.npos);
}

TEST_F(SocialClientTest, AnAttemptThatFailsCanBeRepeated) {
  auto answer = server.answer;
  server.answer = [](auto& request) { return AnswerTo<SocialServer::AuthenticateResponse>(request, {}, false); };
  EXPECT_FALSE(Connect());
  ExpectLog("answer to the login can't be read");
  server.answer = [](auto& request) { return AnswerTo<SocialServer::PlayerResponseBase>(request); };
  EXPECT_FALSE(Connect());
  ExpectLog("doesn't answer the login");
  server.answer = [](auto&) { return Bytes(); };
  Task<bool> unanswered = Begin();
  EXPECT_TRUE(Until([&] { return server.client == 3; }));
  loop.RunFrame(client.ConnectionTimeout + 1);
  client.Update();
  EXPECT_FALSE(unanswered.Get());
  client.port = TcpServer().port();  // no server uses this port any more
  EXPECT_FALSE(Connect());
  client.port = server.port();
  server.answer = answer;
  EXPECT_TRUE(Connect());
  EXPECT_EQ(story, "") << "no connection has ended";
}

TEST_F(SocialClientTest, ALostLineEndsWhatWaitsForIt) {
  ASSERT_TRUE(Connect());
  server.answer = [](auto&) { return Bytes(); };
  auto one = client.NotifyInMenuAsync();
  auto two = client.SendChallengeRequestAsync("a");
  server.Disconnect(server.client);
  ASSERT_TRUE(Until([&] { return one.Done() && two.Done(); }));
  EXPECT_EQ(story, "Unknown ");
  EXPECT_THROW(one.Get(), NotConnectedException);
  EXPECT_THROW(two.Get(), NotConnectedException);
}

TEST_F(SocialClientTest, ARequestThatNobodyAnswersEndsTheLine) {
  ASSERT_TRUE(Connect());
  server.answer = [](const auto&) { return Bytes(); };
  auto asked = client.RequestShopAsync();
  loop.RunFrame(client.ConnectionTimeout - 0.1);
  client.Update();
  EXPECT_FALSE(asked.Done());
  ExpectLog("leaves a request unanswered");
  loop.RunFrame(0.2);
  client.Update();
  EXPECT_THROW(asked.Get(), NotConnectedException);
  EXPECT_EQ(story, "TimeOut ");
}

TEST_F(SocialClientTest, APurchaseWhoseAnswerSaysNothingEndsTheLine) {
  World frames;
  GameConfig::SOCIAL_SERVER_IP = "127.0.0.1";
  GameConfig::SOCIAL_SERVER_PORT = server.port();
  SocialClientService service;
  for (const char* text : {"A purchase may have been carried out", "Disconnected from social server"}) ExpectLog(text);
  for (const char* result : {"", "{}", "?", R"({"grantedItems":"?"})"}) {
    Task<bool> connecting = service.Connect("me", "token");
    ASSERT_TRUE(Until([&] { return connecting.Done(); }) && connecting.Get()) << result;
    server.answer = [&](auto& request) {
      SocialServer::PurchaseShopItemResponse bought;
      bought.purchaseResultData = result;
      return request.type == Type::Purchase ? AnswerTo(request, bought) : TalkingServer::Good(request);
    };
    auto buying = service.PurchaseShopItemAsync("{}");
    ASSERT_TRUE(Until([&] { return buying.Done(); })) << result;
    EXPECT_THROW(buying.Get(), std::runtime_error) << result;
    EXPECT_EQ(service.State(), SocialClient::States::Disconnected) << result;
  }
  GameConfig::Reset();
}

TEST_F(SocialClientTest, MeasuresTheLine) {
  client.PingInterval = 0.01f;
  std::vector<uint32_t> pings;
  server.answer = [&](auto& request) {
    if (request.type == Type::Ping) pings.push_back(request.id);
    return TalkingServer::Good(request);
  };
  EXPECT_EQ(client.RTT(), 0);
  ASSERT_TRUE(Connect());
  EXPECT_TRUE(UpdatesUntil([&] { return client.RTT() > 0 && pings.size() > 1; }));
  EXPECT_EQ(pings[1], pings[0] + 1);
  client.Disconnect(DisconnectReason::ManualDisconnection);
  EXPECT_EQ(client.RTT(), 0);
}

TEST_F(SocialClientTest, SilenceIsToldAndThenEndsTheConnection) {
  client.PingInterval = 0.01f;
  client.ConnectionTimeout = 0.2f;
  server.answer = [](auto& request) { return request.type == Type::Authenticate ? TalkingServer::Good(request) : Bytes(); };
  ASSERT_TRUE(Connect());
  ExpectLog("CLIENT_TIMEOUT");
  ASSERT_TRUE(UpdatesUntil([&] { return client.State() == SocialClient::States::Disconnected; }));
  EXPECT_EQ(story, "UNRELIABLE TimeOut ");
}

/// For each byte of the server's messages, the connection once ends there, and once this byte is wrong. The client must never
/// hang, and the next connection must work.
TEST_F(SocialClientTest, NoByteOfTheServerCanHarm) {
  size_t length = 0;
  for (Type type : {Type::Authenticate, Type::GetFriendList}) length += TalkingServer::Good({1, type, {}}).size();
  for (const char* text : {"can't be read", "can't be understood"}) ExpectLog(text);
  for (size_t place = 0; place < length; place++) {
    for (int mask : {0, 0x81}) {
      size_t sent = 0;
      server.answer = [&](const TalkingServer::Request& request) {
        Bytes bytes = TalkingServer::Good(request);
        size_t here = place - std::exchange(sent, sent + bytes.size());
        if (here >= bytes.size()) return bytes;
        bytes[here] = uint8_t(bytes[here] ^ mask);
        if (mask == 0) bytes.resize(here);
        server.Send(server.client, bytes);
        server.Disconnect(server.client);
        return Bytes();
      };
      Task<bool> connecting = Begin();
      ASSERT_TRUE(Until([&] { return connecting.Done(); })) << place;
      auto list = client.GetFriendListAsync();
      auto last = client.NotifyInMenuAsync();
      ASSERT_TRUE(Until([&] { return client.State() == SocialClient::States::Disconnected; })) << place;
      EXPECT_TRUE(HasEnded(list) && HasEnded(last)) << place;
    }
  }
  server.answer = [](auto& request) { return TalkingServer::Good(request); };
  EXPECT_TRUE(Connect());
}
