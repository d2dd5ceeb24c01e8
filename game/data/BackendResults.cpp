#include "game/data/BackendResults.h"

std::optional<OpenChestResult> OpenChestResult::TryParse(const Json& result) {
  OpenChestResult read;
  Findings wrong = ReadJson(result, read);
  if (result.IsObject() && wrong.Empty()) return read;
  LogError("[OpenChestResult] - Error serializing/deserializing chest opening response: {}",
           wrong.Empty() ? "no object" : wrong.Text());
  return {};
}
