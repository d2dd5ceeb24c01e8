#include "engine/ui/driver/ClientOptions.h"

#include <stdexcept>

#include "engine/base/FromText.h"
#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "engine/device/Files.h"

ClientOptions::ClientOptions(const std::vector<std::string>& arguments) {
  for (size_t i = 0; i < arguments.size(); i++) {
    const std::string& option = arguments[i];
    auto next = [&] {
      if (i + 1 == arguments.size()) throw std::runtime_error(option + " needs a word behind it");
      return arguments[++i];
    };
    if (option == "--headless") headless = true;
    if (option == "--fast") fast = true;
    if (option == "--frames") frames = true;
    if (option == "--drive") driveFile = next();
    if (option == "--safe")
      if (std::string mistake = FromText(next(), covered); !mistake.empty()) throw std::runtime_error("--safe: " + mistake);
    if (option != "--size") continue;
    std::string size = next();
    std::vector<std::string_view> sides = Split(size, 'x');
    width = sides.size() == 2 ? ParseNumber<int>(sides[0]).value_or(0) : 0;
    height = sides.size() == 2 ? ParseNumber<int>(sides[1]).value_or(0) : 0;
    if (width < 64 || height < 64 || width > 8192 || height > 8192)
      throw std::runtime_error("--size takes something like 2400x1080, not " + size);
  }
  if (!driveFile.empty()) script = ReadDriveScript(ReadFile(driveFile), driveFile);
  if (fast && driveFile.empty()) throw std::runtime_error("--fast needs a script: --drive FILE");
  if (frames && driveFile.empty()) throw std::runtime_error("--frames needs a script: --drive FILE");
}
