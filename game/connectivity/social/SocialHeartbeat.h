#pragma once
#include <atomic>
#include <functional>

#include "engine/base/Threads.h"

/// Seconds of the clock by which the line to the social server is judged. Never jumps. From any thread.
double NetTime();

/// Pings the social server, and measures its silence. The thread that beats it goes on while the game makes no frames, so
/// the server doesn't take a player for gone who has only looked away.
class SocialHeartbeat {
 public:
  struct Pace {
    double pingInterval;  // seconds
    double patience;      // seconds of silence after a ping that end a connection; for the first one twice as many
  };
  /// The attempt to connect has just begun.
  SocialHeartbeat(Pace pace, double now);

  /// Whatever came after a ping answers it.
  void Beat(double now, double lastReceived, const std::function<void()>& ping);

  // From any thread.
  bool IsBad() const { return m_isBad; }  // a ping was unanswered when the next one was due
  double TimeLeft() const { return m_timeLeft; }
  double RTT() const { return m_roundTrip; }

 private:
  const Pace m_pace;
  double m_lastBeat;
  double m_nextPing;
  double m_lastPing = 0;
  bool m_isWaiting = false;  // for the answer to the last ping
  std::atomic<bool> m_isBad = false;
  std::atomic<double> m_timeLeft;
  std::atomic<double> m_roundTrip = 0;
};
