#pragma once
#include <map>
#include <set>

#include "engine/base/Dates.h"
#include "engine/base/Simulation.h"
#include "engine/net/Http.h"
#include "engine/net/TcpClient.h"
#include "engine/net/Transport.h"
#include "localworld/TestWorld.h"

class StormLine;

/// All that lies between the client and its servers, in place of threads and sockets. What is sent arrives a moment of frame time
/// later, or not at all: the shared random numbers decide, so a run repeats.
class StormNet : public Owner {
 public:
  StormNet(World& world, TestWorld& servers);
  ~StormNet() override;

  /// What befalls requests; each of them in so many of a hundred.
  struct Weather {
    int refused = 0;  // by the server, which does nothing
    int lost = 0;     // on the way there
    int cut = 0;      // on the way back: it was carried out
    int late = 0;     // up to half a minute
    int hung = 0;     // carried out, but the answer takes longer than the client waits
    int doubled = 0;  // carried out twice
    int spoilt = 0;   // on the way back: one member of the answer, or the message
    int Sum() const { return refused + lost + cut + late + hung + doubled + spoilt; }
  };
  Weather weather;
  /// Nothing gets through for so long. A line that is silent for 15 seconds breaks.
  void BeSilent(double seconds);
  /// What is late, or hangs, comes to its end now.
  void EndWaits() { m_waitsEnded++; }
  void BreakLines(bool isSocialServers = true, bool isGameServers = true);
  double lastSpoilt = -1;  // real time of an answer: since then the client may be wrong
  static bool isDiskFull;  // the phone's
  /// The device's clock, compared with the servers'.
  TimeSpan ahead;

  /// Before each frame.
  void SetClock() const { Clock().Set(Now() + ahead); }
  bool IsSilent() const { return Time().real < m_silentUntil; }
  std::unique_ptr<Transport> MakeBattleLine();
  /// Whose game the client plays now; empty while it begins.
  static std::string Played();
  /// Something has failed within the last 100 seconds, or does so for some more: the log may tell of it.
  void SetTroubled(double seconds = 0) { m_troubledUntil = std::max(m_troubledUntil, Time().real + seconds + 100); }
  bool IsTroubled() const { return isDiskFull || Time().real < m_troubledUntil; }

 private:
  friend class StormLine;
  friend class BattleLine;
  DateTime Now() const { return m_begin + TimeSpan::Seconds(Time().real - m_realBegin); }
  /// Calls it when what went that way before has arrived.
  void Carry(double& last, std::function<void()> action);
  void Deliver();
  Wait Way(double seconds) const;
  Task<HttpAnswer> Answer(HttpRequest request);
  Task<ServerReply> Ask(ServerRequest request, std::string played);
  /// Servers have a clock of their own.
  template <class F> auto OnServer(F&& action) {
    struct Device {
      const StormNet& net;
      ~Device() { net.SetClock(); }
    } device{*this};
    Clock().Set(Now());
    return action();
  }

  TestWorld& m_servers;
  DateTime m_begin = *DateTime::Parse("2030-05-05T12:00:00Z");
  double m_realBegin = Time().real;
  double m_silentUntil = 0;
  double m_troubledUntil = 0;
  int m_waitsEnded = 0;
  std::multimap<double, std::function<void()>> m_underWay;  // by the time of its arrival
  std::set<StormLine*> m_lines;
  Transport* m_battleLine = nullptr;
  std::set<std::string> m_effective;  // calls that have changed what the player has
  Simulation m_simulation;
};
