#include <arpa/inet.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

#include "engine/base/MainLoop.h"
#include "engine/base/Task.h"
#include "engine/net/BadNetwork.h"
#include "engine/net/Http.h"
#include "engine/net/Resolve.h"
#include "engine/net/TcpClient.h"
#include "engine/net/UdpSocket.h"
#include "engine/testing/HttpServer.h"
#include "engine/testing/Testing.h"

namespace {
uint16_t PortOf(const HttpServer& server) { return uint16_t(std::stoi(server.Url("").substr(server.Url("").rfind(':') + 1))); }

Bytes RequestWith(char letter) {
  std::string body(5000, letter);
  std::string text = "POST / HTTP/1.1\r\nContent-Length: 5000\r\n\r\n" + body;
  return {text.begin(), text.end()};
}

/// A client that writes down what happens.
struct TcpStory : TcpClient {
  std::string story;  // what has happened since the last wait
  std::string lived;  // what had happened before that
  size_t size = 0;
  TcpStory() {
    connected.Connect(this, [this] { story += "connected "; });
    received.Connect(this, [this](const Bytes& bytes) { size += bytes.size(); });
    failed.Connect(this, [this](const std::string& text) { story += text.empty() ? "failed? " : "failed "; });
    disconnected.Connect(this, [this] { story += "disconnected "; });
  }
  void WaitFor(const std::string& end) {
    EXPECT_TRUE(MainLoop::Get().RunUntil([&] { return story.ends_with(end); }, 20)) << "waiting for " << end << ": " << story;
    lived += std::exchange(story, "");
  }
  void WaitForBytes(size_t count) {
    EXPECT_TRUE(MainLoop::Get().RunUntil([&] { return size >= count; }, 20)) << size << " bytes came";
  }
};

TEST(TcpClient, EndsEachAttemptOnce) {
  HttpServer server([](const std::string& request) { return request[0] == 'G' ? "" : "answer"; });
  uint16_t closed = PortOf(HttpServer([](const std::string&) { return ""; }));
  TcpStory client;
  EXPECT_EQ(client.Send(RequestWith('a')), 0u);

  EXPECT_TRUE(client.Connect("localhost", PortOf(server)));
  EXPECT_FALSE(client.Connect("localhost", PortOf(server))) << "an attempt is under way";
  client.WaitFor("connected ");
  EXPECT_EQ(client.LastReceived(), 0);
  EXPECT_EQ(client.Send(RequestWith('a')), RequestWith('a').size());
  client.WaitForBytes(6);
  EXPECT_GT(client.LastReceived(), 0);
  client.Disconnect();
  client.WaitFor("disconnected ");

  EXPECT_TRUE(client.Connect("127.0.0.1", closed));
  client.WaitFor("failed disconnected ");
  EXPECT_TRUE(client.Connect("no such host", 1));
  client.WaitFor("failed disconnected ");

  EXPECT_TRUE(client.Connect("127.0.0.1", PortOf(server)));
  client.WaitFor("connected ");
  std::string goodbye = "GET / HTTP/1.1\r\n\r\n";
  client.Send({goodbye.begin(), goodbye.end()});
  client.WaitFor("disconnected ");  // the server has closed the connection
  EXPECT_EQ(client.lived, "connected disconnected failed disconnected failed disconnected connected disconnected ");
}

TEST(TcpClient, ClosesAtOnceAndStartsAnew) {
  HttpServer server([](const std::string&) { return "answer"; });
  TcpStory client;
  client.Connect("127.0.0.1", PortOf(server));
  client.WaitFor("connected ");
  std::string first = client.sessionId();
  client.Send(RequestWith('a'));
  client.Close();
  client.Close();
  EXPECT_TRUE(client.Connect("127.0.0.1", PortOf(server)));
  EXPECT_NE(client.sessionId(), first);
  client.WaitFor("disconnected connected ");
  EXPECT_EQ(client.size, 0u) << "nothing arrives after Close()";

  auto gone = std::make_unique<TcpStory>();
  gone->Connect("127.0.0.1", PortOf(server));
  gone.reset();  // events of its connection must not reach it any more
}

TEST(TcpClient, KeepsWhatThreadsSendTogether) {
  std::atomic<int> good = 0;
  HttpServer server([&](const std::string& request) {
    std::string body = request.substr(request.size() - 5000);
    good += body == std::string(5000, body[0]);
    return "x";
  });
  TcpStory client;
  client.Connect("127.0.0.1", PortOf(server));
  client.WaitFor("connected ");
  std::vector<std::thread> threads;
  for (char letter : {'a', 'b', 'c'})
    threads.emplace_back([&client, letter] {
      for (int i = 0; i < 50; i++) client.Send(RequestWith(letter));
    });
  for (auto& thread : threads) thread.join();
  client.WaitForBytes(150);
  EXPECT_EQ(good, 150);
}

TEST(Resolve, TakesAddressesAndNames) {
  EXPECT_EQ(Resolve(" 10.1.2.3 "), "10.1.2.3");
  EXPECT_EQ(Resolve("::1"), "::1");
  EXPECT_TRUE(Resolve("localhost") == "127.0.0.1" || Resolve("localhost") == "::1");
  EXPECT_EQ(Resolve("no such host"), std::nullopt);
  EXPECT_THROW(Resolve(""), std::invalid_argument);
}

/// A server's socket. It answers the last sender.
struct UdpServer {
  int socket = ::socket(AF_INET, SOCK_DGRAM, 0);
  sockaddr_in client{};
  uint16_t port = 0;

  UdpServer() {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    EXPECT_EQ(bind(socket, reinterpret_cast<sockaddr*>(&address), size), 0);
    getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size);
    port = ntohs(address.sin_port);
  }
  ~UdpServer() { close(socket); }
  std::string Receive() {
    char data[100];
    socklen_t size = sizeof client;
    return {data,
            size_t(std::max<ssize_t>(0, recvfrom(socket, data, sizeof data, 0, reinterpret_cast<sockaddr*>(&client), &size)))};
  }
  void Send(const std::string& text) {
    sendto(socket, text.data(), text.size(), 0, reinterpret_cast<sockaddr*>(&client), sizeof client);
  }
};
Bytes BytesOfText(const std::string& text) { return {text.begin(), text.end()}; }
constexpr std::chrono::seconds s_long{20};

TEST(UdpSocket, HearsItsPeerAlone) {
  UdpServer server;
  UdpServer stranger;
  UdpSocket socket("127.0.0.1", server.port);
  socket.Send(BytesOfText("ping"));
  EXPECT_EQ(server.Receive(), "ping");
  stranger.client = server.client;
  stranger.Send("wrong");
  server.Send("pong");
  EXPECT_EQ(socket.Receive(s_long), BytesOfText("pong"));
  EXPECT_EQ(socket.Receive(std::chrono::milliseconds(1)), std::nullopt);
}

TEST(BadNetwork, DecidesAlikeFromTheSameSeed) {
  BadLine line{.seed = 5, .delay = 0.25f, .jitter = 0.1f, .loss = 0.1f, .doubles = 0.1f};
  LineLuck luck(line);
  LineLuck again(line);
  int lost = 0;
  int doubled = 0;
  for (int i = 0; i < 10'000; i++) {
    std::vector<double> arrivals = luck.Arrivals();
    EXPECT_EQ(arrivals, again.Arrivals());
    lost += arrivals.empty();
    doubled += arrivals.size() == 2;
    for (double seconds : arrivals) EXPECT_TRUE(seconds >= 0.25 && seconds <= 0.35) << seconds;
  }
  EXPECT_NEAR(lost, 1000, 100);
  EXPECT_NEAR(doubled, 900, 100);
}

TEST(BadNetwork, LosesAndDoublesDatagrams) {
  UdpServer server;
  BadNetwork doubling(BadNetwork::Kind::Datagrams, "127.0.0.1", server.port, {.doubles = 1});
  UdpSocket twice("127.0.0.1", doubling.port());
  twice.Send(BytesOfText("ping"));
  EXPECT_EQ(server.Receive() + server.Receive(), "pingping");
  server.Send("pong");
  for (int i = 0; i < 2; i++) EXPECT_EQ(twice.Receive(s_long), BytesOfText("pong"));

  BadNetwork losing(BadNetwork::Kind::Datagrams, "127.0.0.1", server.port, {.loss = 1});
  UdpSocket never("127.0.0.1", losing.port());
  never.Send(BytesOfText("lost"));
  twice.Send(BytesOfText("ping"));
  EXPECT_EQ(server.Receive(), "ping");
}

TEST(BadNetwork, CutsAndSilencesConnections) {
  HttpServer server([](const std::string&) { return HttpReply(200, std::string(1000, 'x')); });
  auto ask = [&](const BadLine& line) {
    BadNetwork network(BadNetwork::Kind::Connections, "127.0.0.1", PortOf(server), line);
    std::string story;
    for (int i = 0; i < 3; i++) {
      Task<HttpAnswer> task = Http({.url = "http://127.0.0.1:" + std::to_string(network.port()), .maxSeconds = 0.3});
      MainLoop::Get().RunUntil([&] { return task.Done(); }, 20);
      HttpFailure failure = task.Get().failure;
      story += failure == HttpFailure::None ? "good " : failure == HttpFailure::TimedOut ? "silence " : "broken ";
    }
    return story;
  };
  EXPECT_EQ(ask({.delay = 0.01f}), "good good good ");
  EXPECT_EQ(ask({.cutAt = 2}), "good broken good ");
  EXPECT_EQ(ask({.silentFrom = 3}), "good good silence ");
}
}  // namespace
