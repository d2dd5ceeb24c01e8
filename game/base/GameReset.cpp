#include "game/base/GameReset.h"

#include <vector>

#include "engine/base/Dates.h"
#include "engine/device/Alert.h"

namespace {
std::vector<void (*)()>& Forgetting() {
  static std::vector<void (*)()> forgetting;
  return forgetting;
}
}  // namespace

ForgetOnReset::ForgetOnReset(void (*forget)()) { Forgetting().push_back(forget); }

void ResetGame() {
  for (auto* forget : Forgetting()) forget();
  WaitingAlerts().clear();
  Clock().Reset();
}
