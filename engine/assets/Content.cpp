#include "engine/assets/Content.h"

#include "engine/assets/AssetStore.h"
#include "engine/base/Log.h"
#include "engine/device/Files.h"

void AddContent() {
  std::filesystem::path folder = Files().program.Path("");
  for (int up = 0; up < 4; up++, folder = folder.parent_path()) {
    if (!std::filesystem::is_directory(folder / "content")) continue;
    Assets().catalogue.AddFolder(folder / "content");
    if (std::filesystem::is_directory(folder / "game")) Assets().catalogue.AddTemplatesByName(folder / "game");
    return;
  }
  LogError("There is no content folder beside the program, in {}", Files().program.Path("").string());
}
