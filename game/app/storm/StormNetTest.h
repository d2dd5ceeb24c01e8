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

/// Replaces the network between the client and its servers, without threads and sockets. Messages arrive after a short game time,
/// or get lost. Only the shared random numbers decide that, so a run can be repeated exactly.
class StormNet : public Owner {
 public:
  StormNet(World& world, TestWorld& servers);
  ~StormNet() override;

  /// How many of a hundred requests fail in each way.
  struct Weather {
    int refused = 0;  // the server refuses, and does nothing
    int lost = 0;     // the request doesn't arrive
    int cut = 0;      // the request is carried out, but its answer is lost
    int late = 0;     // the answer takes up to half a minute
    int hung = 0;     // it is carried out, but the answer takes longer than the client waits
    int doubled = 0;  // it is carried out twice
    int spoilt = 0;   // a member of the answer is damaged, or the message
    int Sum() const { return refused + lost + cut + late + hung + doubled + spoilt; }
  };
  Weather weather;
  /// For so many seconds nothing arrives. After 15 seconds connections end.
  void BeSilent(double seconds);
  /// Ends all waiting for late or missing answers.
  void EndWaits() { m_waitsEnded++; }
  void BreakLines(bool isSocialServers = true, bool isGameServers = true);
  double lastSpoilt = -1;  // real time of the last damaged answer; until the next start the client may have wrong data
  static bool isDiskFull;  // whether the device has no space left for files
  /// How much the device's clock is ahead of the servers'.
  TimeSpan ahead;

  /// Call this before each frame.
  void SetClock() const { Clock().Set(Now() + ahead); }
  bool IsSilent() const { return Time().real < m_silentUntil; }
  std::unique_ptr<Transport> MakeBattleLine();
  /// The id of the present player. Empty while the client starts.
  static std::string Played();
  /// From now on the log may report failures, until 100 seconds after these have passed.
  void SetTroubled(double seconds = 0) { m_troubledUntil = std::max(m_troubledUntil, Time().real + seconds + 100); }
  bool IsTroubled() const { return isDiskFull || Time().real < m_troubledUntil; }

 private:
  friend class StormLine;
  friend class BattleLine;
  DateTime Now() const { return m_begin + TimeSpan::Seconds(Time().real - m_realBegin); }
  /// Calls `action` when all earlier messages in this direction have arrived.
  void Carry(double& last, std::function<void()> action);
  void Deliver();
  Wait Way(double seconds) const;
  Task<HttpAnswer> Answer(HttpRequest request);
  Task<ServerReply> Ask(ServerRequest request, std::string played);
  /// Runs something with the servers' clock instead of the device's.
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
  std::multimap<double, std::function<void()>> m_underWay;  // by the time at which they arrive
  std::set<StormLine*> m_lines;
  Transport* m_battleLine = nullptr;
  std::set<std::string> m_effective;  // names of calls that have changed what the player has
  Simulation m_simulation;
};
