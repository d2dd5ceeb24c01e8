#include "game/connectivity/social/SocialHeartbeat.h"

#include <algorithm>
#include <chrono>

#include "engine/base/Simulation.h"

double NetTime() {
  if (Simulation::IsOn()) return Time().real;
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

SocialHeartbeat::SocialHeartbeat(Pace pace, double now)
    : m_pace(pace), m_lastBeat(now), m_nextPing(now + 2 * pace.pingInterval), m_timeLeft(2 * pace.patience) {}

void SocialHeartbeat::Beat(double now, double lastReceived, const std::function<void()>& ping) {
  constexpr double longestBeat = 1;  // after a longer pause the device was asleep, which isn't the server's fault
  if (m_isWaiting && lastReceived > m_lastPing) {
    m_isWaiting = false;
    m_roundTrip = lastReceived - m_lastPing;
    m_timeLeft = m_pace.patience;
  }
  if (m_isWaiting) m_timeLeft = m_timeLeft - std::min(now - m_lastBeat, longestBeat);
  m_lastBeat = now;
  if (now < m_nextPing) return;
  m_isBad = m_isWaiting;
  if (m_isWaiting) return;
  ping();
  m_isWaiting = true;
  m_lastPing = now;
  m_nextPing = now + m_pace.pingInterval;
}
