#pragma once
#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "engine/ui/driver/DriveScript.h"

/// What the command line says about how the program runs.
struct ClientOptions {
  int width = 1280, height = 720;
  Vec4 covered{0, 0, 0, 0};  // of the picture: DisplaySettings::covered
  bool headless = false;
  bool fast = false;
  bool frames = false;
  std::string driveFile;
  std::vector<DriveCommand> script;

  /// Leaves alone what it doesn't know. Throws with a text for people.
  explicit ClientOptions(const std::vector<std::string>& arguments);
};
