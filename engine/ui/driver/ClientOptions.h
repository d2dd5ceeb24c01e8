#pragma once
#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "engine/ui/driver/DriveScript.h"

/// The options of the command line, which RunClient.h explains.
struct ClientOptions {
  int width = 1280, height = 720;
  Vec4 covered{0, 0, 0, 0};  // see DisplaySettings::covered
  bool headless = false;
  bool fast = false;
  bool frames = false;
  std::string driveFile;
  std::vector<DriveCommand> script;

  /// Ignores options that it doesn't know. Throws a message for the user if one is wrong.
  explicit ClientOptions(const std::vector<std::string>& arguments);
};
