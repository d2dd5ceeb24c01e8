#pragma once
#include <string>
#include <string_view>
#include <vector>

/// Reads a whole file. Like the others here it throws std::runtime_error if it fails, with the path and the reason.
std::string ReadFile(const std::string& path);
/// Writes a file, and makes its folder if necessary. If something goes wrong, even the power, the old file stays. Only the user
/// may read the new one.
void WriteFile(const std::string& path, std::string_view bytes);

/// A folder that belongs to the game. Names begin there: "ProfilePics/ab12.png". One that leads out of the folder throws.
class Folder {
 public:
  explicit Folder(std::string root) : m_root(std::move(root)) {}

  std::string Read(std::string_view name) const { return ReadFile(Path(name)); }
  void Write(std::string_view name, std::string_view bytes) const { WriteFile(Path(name), bytes); }
  bool Has(std::string_view name) const;
  /// Deletes a file, or a folder with all that is in it. False if there is none.
  bool Delete(std::string_view name) const;
  /// The sorted names of all files in this folder or in one below. Empty if it doesn't exist.
  std::vector<std::string> List(std::string_view folder = {}) const;
  std::string Path(std::string_view name) const;

 private:
  std::string m_root;
};

struct GameFolders {
  Folder data;     // stays until the game is removed
  Folder cache;    // the system may clear it
  Folder program;  // the program's own folder: only read it
};
const GameFolders& Files();
