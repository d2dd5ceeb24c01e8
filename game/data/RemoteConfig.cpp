#include "game/data/RemoteConfig.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/device/App.h"
#include "game/base/DataKeys.h"
#include "game/base/GameConfig.h"
#include "game/records/player/Serializers.h"

namespace {
/// Rules for settings that aren't simply replaced by a valid value.
struct SpecialSetting {
  std::string_view name;
  const int* keptBy = nullptr;      // if this setting isn't 0, nothing is changed
  const char* missing = nullptr;    // if the value is missing, it becomes empty, and this is logged
  bool clearedByWrong = false;      // an invalid value becomes 0 or false
  bool hasThousandsCommas = false;  // the text may be like "1,000.5"
};
const SpecialSetting specialSettings[] = {
    {"MATCHMAKING_SERVICE_ADDRESS", &GameConfig::OVERRIDE_MATCHMAKING_ADDRESS, "matchmakerIP not found in the config file!"},
    {"SOCIAL_SERVER_IP", &GameConfig::OVERRIDE_SOCIAL_ADDRESS, "socialServerIP not found in the config file!"},
    {"CDN_URL", &GameConfig::OVERRIDE_CDN_URL, "CDN URL not found in the config file!"},
    {"PROFILE_PICTURE_SERVICE_UPLOAD_URL", &GameConfig::OVERRIDE_PROFILE_PICTURE_SERVICE_UPLOAD_URL},
    {"PING_COUNT_PER_REGION", nullptr, nullptr, true},
    {"SHOP_ENABLED_IOS", nullptr, nullptr, true},
    {"LATENCY_EVAL_INTERVAL_HOURS", nullptr, nullptr, true},
    {"TOTAL_CHANGE_TIME", nullptr, nullptr, true},
    {"PATIENT_STYLE_TIMER", nullptr, nullptr, true},
    {"SOCIAL_CONN_TIMEOUT", nullptr, nullptr, false, true},
    {"SOCIAL_PING_TIMEOUT", nullptr, nullptr, false, true},
};

SpecialSetting SpecialsOf(std::string_view name) {
  auto found = std::ranges::find(specialSettings, name, &SpecialSetting::name);
  return found == std::end(specialSettings) ? SpecialSetting{name} : *found;
}

/// Finds a value by a key like "GAMEPLAY_CONFIG.TOTAL_CHANGE_TIME". The inner object may also be a text with its JSON. Null if
/// there is no such value.
Json ValueAt(const Json& config, std::string_view key) {
  size_t dot = key.find('.');
  std::string name = Replace(std::string(key.substr(0, dot)), "{version}", App().version);
  const Json& value = config[name];
  if (dot == key.npos || value.IsNull()) return value;
  ParsedJson inner = value.IsText() ? ParseJson(*value.text()) : ParsedJson{value, {}};
  if (!inner) LogError("Error deserializing {} from remote config", name);
  return ValueAt(inner.json, key.substr(dot + 1));
}

void Apply(const SettingRow& row, const Json& config) {
  SpecialSetting special = SpecialsOf(row.name);
  if (special.keptBy && *special.keptBy != 0) return;
  Json value = ValueAt(config, row.remoteKey);
  if (value.IsNull()) {
    if (!special.missing) return;
    LogError("{}", special.missing);
    value = "";
  }
  if (special.hasThousandsCommas && value.IsText()) value = Replace(*value.text(), ",", "");
  std::string wrong = row.set(value);
  if (wrong.empty()) return;
  LogError("Error deserializing {} from remote config: {}", row.remoteKey, wrong);
  if (special.clearedByWrong) row.set(false);
}
}  // namespace

void ApplyRemoteConfig(const Json& config) {
  GameConfig::SYSTEM_STATUS = "OK";  // if the configuration doesn't name it any more, the servers' update is over
  for (const SettingRow& row : SettingRows())
    if (!row.remoteKey.empty()) Apply(row, config);
  LogInfo("GameConfig: MONSTER_SYNC_INTERVAL_MS: {}", GameConfig::MONSTER_SYNC_INTERVAL_MS);

  const Json& queue = config[PlayfabKeys::AD_CHEST_PERIODIC_QUEUE_CONFIGURATION];
  if (queue.IsNull()) return;
  auto read = AdChestPeriodicQueueConfigurationJSONSerializer::Deserialize(queue.AsText());
  GameConfig::AdChestQueueConfiguration = read ? std::make_shared<AdChestPeriodicQueueConfiguration>(*read) : nullptr;
}
