#include "game/services/device/FakeAnalytics.h"

#include <fstream>

#include "engine/base/Dates.h"
#include "engine/device/Files.h"
#include "engine/device/Prefs.h"

namespace {
constexpr const char* fileName = "sent/analytics.txt";
constexpr const char* optedOutKey = "DeviceAnalyticsOptedOut";
}  // namespace

void FakeAnalytics::Record(std::string_view name, Json values) {
  if (Prefs().GetInt(optedOutKey) == 1) return;
  const Folder& data = Files().data;
  if (!data.Has(fileName)) data.Write(fileName, "");  // with its folder, for the user alone
  std::ofstream(data.Path(fileName), std::ios::app)
      << Clock().Now().CompactText() << ' ' << m_userId << ' ' << name << ' ' << values.Text() << '\n';
}

void FakeAnalytics::OptOut() { Prefs().Set(optedOutKey, 1); }
