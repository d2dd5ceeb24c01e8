#include "engine/assets/Content.h"

#include <filesystem>
#include <set>

#include "engine/assets/AssetStore.h"
#include "engine/base/Log.h"
#include "engine/device/Files.h"

void AddContent() {
  std::filesystem::path folder = Files().program.Path("");
  for (int up = 0; up < 4; up++, folder = folder.parent_path()) {
    if (!std::filesystem::is_directory(folder / "content")) continue;
    Assets().catalogue.AddFolder(folder / "content");
    Assets().catalogue.AddFolder(Files().program.Path("made"));
    for (const char* made : {"meshes", "thumbnails"}) AddMadeContent(Files().program.Path(made));
    if (std::filesystem::is_directory(folder / "game")) Assets().catalogue.AddTemplatesByName(folder / "game");
    return;
  }
  LogError("There is no content folder beside the program, in {}", Files().program.Path(""));
}

bool AddMadeContent(const std::string& folder) {
  std::set<std::filesystem::path> lists;
  std::error_code error;
  for (auto& entry : std::filesystem::directory_iterator(folder, error))
    if (entry.path().extension() == ".txt") lists.insert(entry.path());
  for (auto& list : lists) Assets().catalogue.AddList(list);
  return !lists.empty();
}
