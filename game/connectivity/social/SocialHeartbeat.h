#pragma once
#include <atomic>
#include <functional>

#include "engine/base/Threads.h"

/// The time in seconds by which the connection to the social server is measured. It never jumps. Any thread may call this.
double NetTime();

/// Pings the social server, and measures how long it doesn't answer. A thread of its own calls Beat(), which goes on while the
/// game is in the background. Otherwise the server would think that the player has gone.
class SocialHeartbeat {
 public:
  struct Pace {
    double pingInterval;  // in seconds
    double patience;      // after so many seconds without an answer the connection ends; the first ping gets twice the time
  };
  /// `now` is when connecting has begun.
  SocialHeartbeat(Pace pace, double now);

  /// Pings if it is time to. `lastReceived` is when the last bytes came: anything that arrives after a ping counts as its answer.
  void Beat(double now, double lastReceived, const std::function<void()>& ping);

  // Any thread may call these.
  bool IsBad() const { return m_isBad; }  // the last ping had no answer when the next was due
  double TimeLeft() const { return m_timeLeft; }
  double RTT() const { return m_roundTrip; }

 private:
  const Pace m_pace;
  double m_lastBeat;
  double m_nextPing;
  double m_lastPing = 0;
  bool m_isWaiting = false;  // whether the last ping still has no answer
  std::atomic<bool> m_isBad = false;
  std::atomic<double> m_timeLeft;
  std::atomic<double> m_roundTrip = 0;
};
