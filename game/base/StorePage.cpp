#include "game/base/StorePage.h"

#include "engine/base/Log.h"
#include "engine/device/App.h"

void OpenStorePage() {
  std::string page = "market://details?id=" + App().identifier;
  LogInfo("{}", page);
  OpenUrl(page);
}
