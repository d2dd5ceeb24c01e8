#include "game/services/device/FakeRewardedAds.h"

#include "engine/device/Alert.h"
#include "game/data/LocalizationManager.h"

namespace {
constexpr const char* network = "FakeNetwork";
constexpr const char* placement = "Default";
}  // namespace

Task<> FakeRewardedAds::LoadOne() {
  co_await RealSeconds(0.5);
  m_ready = m_initialized;
}

Task<> FakeRewardedAds::ShowOne() {
  co_await NextFrame();
  bool watched = false;
  if (std::exchange(m_ready, false)) {
    std::vector<std::string> answers{GetLocalizedValue("ad_watched"), GetLocalizedValue("ad_skipped")};
    Task<int> shown = Alert(GetLocalizedValue("ad_title"), GetLocalizedValue("ad_text"), answers);
    co_await First(shown);  // also goes on if the question was closed without an answer
    watched = shown.state()->value == 0;
  }
  if (watched) Paid(1500, "USD");
  (watched ? Completed : Skipped)(network, placement);
}
