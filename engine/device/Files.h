#pragma once
#include <string>
#include <string_view>
#include <vector>

/// Whole files. What fails throws std::runtime_error with the path and the reason.
std::string ReadFile(const std::string& path);
/// Whole or not at all, also when the power fails; makes missing folders. Only the user may read what it writes.
void WriteFile(const std::string& path, std::string_view bytes);

/// A file name for a text that came from outside, as a player's id: different texts get different names, and none of
/// them leads anywhere.
std::string FileNameFor(std::string_view outsideText);

/// A folder of the game's own, with names relative to it: "ProfilePics/ab12.png". A name that leads out of it throws.
class Folder {
 public:
  explicit Folder(std::string root) : m_root(std::move(root)) {}

  std::string Read(std::string_view name) const { return ReadFile(Path(name)); }
  void Write(std::string_view name, std::string_view bytes) const { WriteFile(Path(name), bytes); }
  bool Has(std::string_view name) const;
  /// Files and folders, with all that is in them. False if there was nothing.
  bool Delete(std::string_view name) const;
  /// The names of the files in a folder below, sorted; none if it doesn't exist.
  std::vector<std::string> List(std::string_view folder = {}) const;
  std::string Path(std::string_view name) const;

 private:
  std::string m_root;
};

struct GameFolders {
  Folder data;     // kept for good
  Folder cache;    // the system may clear it
  Folder program;  // where the program lies; only for reading
};
const GameFolders& Files();
