#include "game/connectivity/social/SocialHeartbeat.h"

#include "engine/testing/Testing.h"

namespace {
/// Calls Beat() ten times a second. The time begins at 100, and the server answers after a while or never.
struct Heart {
  double now = 100;
  double lastReceived = 100;
  double answersAfter = 0.25;
  std::vector<double> pings = {};
  SocialHeartbeat heartbeat{{5, 26}, now};

  void Pass(double seconds) {
    for (double until = now + seconds; now < until - 0.05;) {
      now += 0.1;
      if (!pings.empty() && now > pings.back() + answersAfter) lastReceived = std::max(lastReceived, pings.back() + answersAfter);
      heartbeat.Beat(now, lastReceived, [this] { pings.push_back(now); });
    }
  }
};
}  // namespace

TEST(SocialHeartbeat, PingsAndMeasures) {
  Heart heart;
  heart.Pass(9.8);
  EXPECT_TRUE(heart.pings.empty());
  heart.Pass(60);
  EXPECT_EQ(heart.pings.size(), 12u);
  EXPECT_NEAR(heart.heartbeat.RTT(), 0.25, 1e-6);
  EXPECT_FALSE(heart.heartbeat.IsBad());
  EXPECT_EQ(heart.heartbeat.TimeLeft(), 26);
}

TEST(SocialHeartbeat, NoticesSilence) {
  Heart heart;
  heart.answersAfter = 7;
  heart.Pass(10.2 + 4.7);
  EXPECT_FALSE(heart.heartbeat.IsBad());
  heart.Pass(1);
  EXPECT_TRUE(heart.heartbeat.IsBad());
  EXPECT_EQ(heart.pings.size(), 1u) << "the next one waits for the answer";
  heart.answersAfter = 0.1;
  heart.Pass(0.5);
  EXPECT_FALSE(heart.heartbeat.IsBad());
  EXPECT_EQ(heart.pings.size(), 2u);

  heart.answersAfter = 1000;
  heart.Pass(5 + 25);
  EXPECT_GT(heart.heartbeat.TimeLeft(), 0);
  heart.Pass(1);
  EXPECT_LE(heart.heartbeat.TimeLeft(), 0);
}

TEST(SocialHeartbeat, ADeviceThatSleptBlamesNobody) {
  Heart heart;
  heart.Pass(10.2);
  heart.now += 3600;
  heart.answersAfter = 1e6;
  heart.Pass(0.1);
  EXPECT_GT(heart.heartbeat.TimeLeft(), 50);
  heart.answersAfter = 0.1;
  heart.Pass(0.1);
  EXPECT_EQ(heart.heartbeat.TimeLeft(), 26);
}
