#include <cerrno>
#include <cstdlib>
#include <dlfcn.h>

#include "engine/base/Log.h"
#include "engine/base/MainLoop.h"
#include "engine/base/Random.h"
#include "engine/testing/Testing.h"
#include "game/app/SpoilingTest.h"
#include "game/app/storm/AuditTest.h"
#include "game/app/storm/StormNetTest.h"
#include "game/connectivity/social/SocialClient.h"
#include "game/data/MainMenuManager.h"
#include "game/data/UserData.h"

/// The client's connection to the social server.
class StormLine : public TcpClient {
 public:
  explicit StormLine(StormNet& net) : m_net(net) { net.m_lines.insert(this); }
  ~StormLine() override {
    if (std::exchange(m_isOpen, false)) TellServer();
    m_net.m_lines.erase(this);
  }

  bool Connect(const std::string&, uint16_t) override {
    m_isOpen = true;
    auto enter = [this](const Bytes* bytes) {
      auto arrive = [self = Ref<StormLine>(this), sent = bytes ? std::optional(*bytes) : std::nullopt] {
        if (self) self->Arrive(sent);
      };
      m_net.Carry(m_lastBack, arrive);
    };
    m_guest = m_net.m_servers->social.lines().Admit(enter);
    m_net.OnServer([&] { m_net.m_servers->social.lines().connected(m_guest); });
    m_net.Carry(m_lastThere, [self = Ref<StormLine>(this)] {
      if (!self || !self->m_isOpen) return;
      self->m_isConnected = true;
      self->connected();
    });
    return true;
  }
  size_t Send(Bytes bytes) override {
    if (!m_isConnected) return 0;
    size_t size = bytes.size();
    m_net.Carry(m_lastThere, [self = Ref<StormLine>(this), bytes = std::move(bytes), played = StormNet::Played()] {
      if (!self || !self->m_isOpen) return;
      Audit audit(self->m_net.m_servers->backend.players, played);
      self->m_net.OnServer([&] { self->m_net.m_servers->social.lines().received(self->m_guest, bytes); });
      audit.Close("a message to the social server");
    });
    return size;
  }
  void Disconnect() override { Break(); }
  void Close() override {
    if (!std::exchange(m_isOpen, false)) return;
    m_isConnected = false;
    TellServer();
  }
  /// Ends the connection for both sides.
  void Break() {
    if (!m_isOpen) return;
    Close();
    disconnected();
  }
  double LastReceived() const override { return m_lastReceived; }
  bool IsConnected() const override { return m_isConnected; }

 private:
  void TellServer() {
    m_net.OnServer([&] { m_net.m_servers->social.lines().disconnected(m_guest); });
  }
  void Arrive(const std::optional<Bytes>& bytes) {
    if (!m_isOpen) return;
    if (!bytes) return Break();
    m_lastReceived = Time().real;
    if (m_net.weather.spoilt == 0 || Random().Whole(1, 100) > m_net.weather.spoilt) return received(*bytes);
    m_net.lastSpoilt = Time().real;
    m_net.SetTroubled();
    int fate = Random().Whole(0, 2);  // the message gets lost, arrives twice, or is cut off
    if (fate == 1) received(*bytes);
    if (fate == 1) received(*bytes);
    if (fate != 2 || bytes->size() < 4) return;
    Bytes message(bytes->begin() + 2, bytes->begin() + Random().Whole(3, int(bytes->size()) - 1));
    received(PacketProtocol::WrapMessage(message));
  }
  StormNet& m_net;
  uint64_t m_guest = 0;
  bool m_isOpen = false, m_isConnected = false;
  double m_lastThere = 0, m_lastBack = 0, m_lastReceived = 0;
};

/// The client's connection to the game server.
class BattleLine : public Transport {
 public:
  explicit BattleLine(StormNet& net) : m_net(net) { net.m_battleLine = this; }
  ~BattleLine() override {
    if (m_net.m_battleLine == this) m_net.m_battleLine = nullptr;
  }
  bool Listen(uint16_t port) override { return m_line->Listen(port); }
  uint16_t port() const override { return m_line->port(); }
  bool Connect(const std::string& address, uint16_t port) override { return m_line->Connect(address, port); }
  void Send(PeerId peer, std::span<const uint8_t> packet) override {
    m_held.emplace_back(packet.begin(), packet.end());
    m_server = peer;
  }
  void Disconnect(PeerId peer) override { m_line->Disconnect(peer); }
  bool Next(TransportEvent& event) override {
    if (m_net.IsSilent()) return false;
    bool isThere = m_line->Next(event);
    if (isThere) m_server = event.peer;
    return isThere;
  }
  void Flush() override {
    if (m_net.IsSilent()) return;
    for (auto& packet : std::exchange(m_held, {})) m_line->Send(m_server, packet);
  }
  std::string AddressOf(PeerId peer) const override { return m_line->AddressOf(peer); }
  LineStatistics Statistics(PeerId peer) const override { return m_line->Statistics(peer); }

 private:
  StormNet& m_net;
  std::unique_ptr<Transport> m_line = MakeMemoryTransport(0.05);
  PeerId m_server = 0;
  std::vector<std::vector<uint8_t>> m_held;
  friend class StormNet;
};

StormNet::StormNet(World& world, TestWorld& servers)
    : m_servers(servers),
      m_simulation([this](Simulation::Job job) { m_underWay.emplace(Time().real + Random().Float(0, 0.1f), std::move(job)); }) {
  world.At(Phase::Arrivals).Connect(this, [this] { Deliver(); });
  AnswerHttp([this](HttpRequest request) { return Answer(std::move(request)); });
  SocialClient::makeLine = [this] { return Make<StormLine>(*this); };
}

StormNet::~StormNet() {
  AnswerHttp({});
  SocialClient::makeLine = [] { return Make<TcpClient>(); };
}

std::unique_ptr<Transport> StormNet::MakeBattleLine() { return std::make_unique<BattleLine>(*this); }

void StormNet::BeSilent(double seconds) {
  m_silentUntil = Time().real + seconds;
  if (seconds >= 15) BreakLines();
}

void StormNet::BreakLines(bool isSocialServers, bool isGameServers) {
  SetTroubled();
  for (StormLine* line : std::set(m_lines))
    if (isSocialServers && m_lines.contains(line)) line->Break();
  auto* battle = static_cast<BattleLine*>(m_battleLine);
  if (isGameServers && battle) battle->m_line->Disconnect(battle->m_server);
}

void StormNet::Carry(double& last, std::function<void()> action) {
  last = std::max(last, std::max(Time().real, m_silentUntil) + Random().Float(0.01f, 0.1f));
  m_underWay.emplace(last, std::move(action));
}

void StormNet::Deliver() {
  while (!m_underWay.empty() && m_underWay.begin()->first <= Time().real) {
    std::function<void()> action = std::move(m_underWay.begin()->second);
    m_underWay.erase(m_underWay.begin());
    action();
    MainLoop::Get().RunFinished();
  }
}

std::string StormNet::Played() {
  bool isStarting = !ProjectContext::Exists() || !MainMenuManager::DataRetrieved;
  return isStarting ? "" : ProjectContext::Instance().injector().Get<UserData>()->PlayerId;
}

Task<ServerReply> StormNet::Ask(ServerRequest request, std::string played) {
  bool isMatchmaker = request.path.starts_with("/api/matchmaker/") || request.path.starts_with("/api/MatchMaker/");
  WebServer& server = isMatchmaker ? m_servers->matchmakerWeb : m_servers->web;
  std::string call = request.path + request.body;
  LocalBackend& backend = m_servers->backend;
  LocalPlayer* caller = backend.PlayerOf(request.Header("X-Authorization"));
  if (!caller) caller = backend.PlayerOf(request.Header("X-EntityToken"));
  if (caller) call += caller->id;
  if (played.empty() && caller) played = caller->id;
  Audit audit(backend.players, std::move(played));
  Task<ServerReply> asked = OnServer([&] { return server.Answer(std::move(request)); });
  if (caller) audit.Close(call);
  bool countsOnce = call.find("\"Claim\"") != call.npos;
  if (countsOnce && audit.HasEffect() && !m_effective.insert(call).second) ADD_FAILURE() << "counts twice: " << call;
  if (!countsOnce && audit.TakesMoney()) ADD_FAILURE() << "would be paid twice if it came twice: " << call;
  return asked;
}

namespace {
/// Writes a form as it is sent over the network.
void WriteForm(HttpRequest& request) {
  for (const HttpFormPart& part : request.form) request.body += "\r\n--part\r\nname=\"" + part.name + "\"\r\n\r\n" + part.content;
  if (request.form.empty()) return;
  request.body += "\r\n--part--";
  request.headers.push_back({"Content-Type", "multipart/form-data; boundary=part"});
}

/// Damages one member of an answer.
std::string Spoilt(const std::string& body) {
  ParsedJson answer = ParseJson(body);
  const Json* part = &answer.json;
  std::vector<size_t> path;
  size_t depth = 0;  // the number of steps to the last member that has a name
  std::string name;
  while (size_t size = part->items().size() + part->members().size()) {
    path.push_back(size_t(Random().Whole(0, int(size) - 1)));
    if (part->IsList()) {
      part = &part->items()[path.back()];
      continue;
    }
    name += "." + part->members()[path.back()].name;
    part = &part->members()[path.back()].value;
    depth = path.size();
    if (depth > 1 && Random().Whole(0, 3) == 0) break;
  }
  if (depth == 0) return body;
  path.resize(depth);
  auto how = Spoiling(Random().Whole(0, 2));
  LogInfo("--- {} {}", NameOf(how), name);
  return Spoil(answer.json, path, how).Text();
}

HttpAnswer AnswerOf(ServerReply reply) {
  HttpAnswer answer;
  answer.status = reply.status;
  answer.headers = std::move(reply.headers);
  answer.body = std::move(reply.body);
  return answer;
}
}  // namespace

Wait StormNet::Way(double seconds) const {
  return Until([this, end = Time().real + seconds, ended = m_waitsEnded] { return Time().real >= end || ended != m_waitsEnded; });
}

Task<HttpAnswer> StormNet::Answer(HttpRequest request) {
  auto none = [this](HttpFailure failure = HttpFailure::NoConnection) {
    SetTroubled();
    HttpAnswer answer;
    answer.failure = failure;
    answer.failureText = "the storm";
    return answer;
  };
  std::string played = Played();
  co_await Way(Random().Float(0.01f, 0.15f));
  int fate = Random().Whole(0, 99);
  if (IsSilent() || fate < weather.Sum()) SetTroubled();
  auto befalls = [&](int chance) { return (fate -= chance) < 0 && fate >= -chance; };
  bool isHeld = IsSilent() && Random().Whole(0, 1) == 0;  // otherwise the phone says at once that there is no connection
  Wait silence = Way(isHeld ? std::min(request.maxSeconds, m_silentUntil - Time().real) : 0);
  if (isHeld) co_await silence;
  if (IsSilent() || befalls(weather.lost)) co_return none();
  if (befalls(weather.refused)) co_return AnswerOf({503, "{}"});

  WriteForm(request);
  size_t host = request.url.find("://") + 3, path = request.url.find('/', host);
  ServerRequest asked{"POST", request.url.substr(path, request.url.find('?', path) - path), request.headers, request.body};
  if (befalls(weather.doubled)) co_await Ask(asked, played);
  ServerReply reply;
  try {
    reply = co_await Ask(std::move(asked), played);
  } catch (const ::Ended&) {  // the server has been restarted
    co_return none();
  }
  bool isHung = befalls(weather.hung);
  double seconds = befalls(weather.late) ? Random().Float(1, 30) : Random().Float(0.01f, 0.15f);
  if (request.maxSeconds > 0 && seconds > request.maxSeconds) isHung = true;
  co_await Way(isHung ? request.maxSeconds : seconds);
  if (isHung) co_return none(HttpFailure::TimedOut);
  if (IsSilent() || befalls(weather.cut)) co_return none();
  if (befalls(weather.spoilt)) reply.body = Spoilt(reply.body), lastSpoilt = Time().real;
  co_return AnswerOf(std::move(reply));
}

/// Replaces the library's function, so that ids and tickets are the same in each run.
extern "C" int RAND_bytes(unsigned char* bytes, int count) {
  if (!Simulation::IsOn()) return reinterpret_cast<decltype(&RAND_bytes)>(dlsym(RTLD_NEXT, "RAND_bytes"))(bytes, count);
  for (int i = 0; i < count; i++) bytes[i] = uint8_t(Random().Bits());
  return 1;
}

bool StormNet::isDiskFull = false;
/// Replaces the system's function, which the client calls before it writes a file.
extern "C" int mkstemp(char* path) {
  bool isServers = std::string_view(path).find("localworld") != std::string_view::npos;
  if (!StormNet::isDiskFull || isServers) return reinterpret_cast<decltype(&mkstemp)>(dlsym(RTLD_NEXT, "mkstemp"))(path);
  errno = ENOSPC;
  return -1;
}
