#include "game/base/LoggingSetup.h"

#include "engine/base/LogFile.h"
#include "engine/device/App.h"
#include "engine/device/Files.h"

void InitializeLogging() {
  static constexpr size_t archiveAbove = 9'000'000;                       // bytes; a larger file becomes the archive
  static const LogFile file(Files().data.Path("log.txt"), archiveAbove);  // stays open until the process ends
  ShowNamedLoggers(true);
  SetLogProperty("BuildVersion", App().version);
}
