#include "game/data/BackendResults.h"

std::optional<OpenChestResult> OpenChestResult::TryParse(const Json& result) {
  OpenChestResult read;
  Findings wrong = ReadJson(result, read);
  if (result.IsObject() && wrong.Empty()) return read;
  LogError("[OpenChestResult] - Error serializing/deserializing chest opening response: {}",
           wrong.Empty() ? "no object" : wrong.Text());
  return {};
}

const char* ExcuseFor(bool success, OpenChestResultCode code) {
  if (success && code == OpenChestResultCode::STILL_LOCKED) return "container_still_locked";
  if (success && code == OpenChestResultCode::OTHER_CHEST_UNLOCKING) return "container_other_first";
  return "service_failed";
}
