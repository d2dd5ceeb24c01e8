#include "engine/device/Files.h"

#include <SDL.h>
#include <algorithm>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <memory>
#include <stdexcept>
#include <unistd.h>

#include "engine/base/Codec.h"

namespace fs = std::filesystem;

namespace {
std::runtime_error FileFailure(const char* doing, const std::string& path, int error) {
  return std::runtime_error(std::string("cannot ") + doing + " " + path + ": " + std::strerror(error));
}

/// A temporary file. It is deleted unless it is moved to its final place.
struct NewFile {
  fs::path path;
  int handle;
  explicit NewFile(fs::path from) : path(std::move(from)) {
    std::string name = path.string() + ".XXXXXX";
    handle = mkstemp(name.data());  // only this user may read and write it
    if (handle < 0) throw FileFailure("write", path, errno);
    path = name;
  }
  ~NewFile() {
    if (handle >= 0) close(handle);
    if (!path.empty()) unlink(path.c_str());
  }
  bool Write(std::string_view bytes) {
    while (!bytes.empty()) {
      ssize_t written = write(handle, bytes.data(), bytes.size());
      if (written < 0 && errno != EINTR) return false;
      bytes.remove_prefix(size_t(std::max<ssize_t>(written, 0)));
    }
    return fsync(handle) == 0 && close(std::exchange(handle, -1)) == 0;
  }
  bool MoveTo(const fs::path& place) {
    if (rename(path.c_str(), place.c_str())) return false;
    path.clear();
    return true;
  }
};
}  // namespace

std::string ReadFile(const std::string& path) {
  std::ifstream file(path, std::ios::binary | std::ios::ate);
  if (!file) throw FileFailure("read", path, errno);
  if (fs::is_directory(path)) throw FileFailure("read", path, EISDIR);
  std::string bytes(size_t(file.tellg()), '\0');
  file.seekg(0);
  if (!file.read(bytes.data(), std::streamsize(bytes.size()))) throw FileFailure("read", path, EIO);
  return bytes;
}

void WriteFile(const std::string& path, std::string_view bytes) {
  std::error_code error;
  if (fs::path folder = fs::path(path).parent_path(); !folder.empty()) fs::create_directories(folder, error);
  if (error) throw FileFailure("make the folder of", path, error.value());
  NewFile file(path);
  if (!file.Write(bytes) || !file.MoveTo(path)) throw FileFailure("write", path, errno);
}

std::string Folder::Path(std::string_view name) const {
  fs::path path(name);
  bool leadsOut = path.is_absolute() || name.find('\0') != name.npos || std::ranges::count(path, fs::path("..")) > 0;
  if (leadsOut) throw std::runtime_error("no name for a file of the game: " + std::string(name));
  return fs::path(m_root) / path;
}

bool Folder::Has(std::string_view name) const {
  std::error_code error;
  return fs::exists(Path(name), error);
}

bool Folder::Delete(std::string_view name) const {
  if (name.empty()) throw std::runtime_error("this would delete the whole folder " + m_root);
  std::error_code error;
  auto count = fs::remove_all(Path(name), error);
  if (error) throw FileFailure("delete", Path(name), error.value());
  return count > 0;
}

std::vector<std::string> Folder::List(std::string_view folder) const {
  std::vector<std::string> names;
  std::error_code error;
  for (auto& entry : fs::directory_iterator(Path(folder), error))
    if (entry.is_regular_file(error)) names.push_back(entry.path().filename().string());
  std::ranges::sort(names);
  return names;
}

namespace {
fs::path FromSdl(char* text, const char* otherwise) {
  std::unique_ptr<char, void (*)(void*)> owned(text, SDL_free);
  return text ? text : otherwise;
}

fs::path CacheFolder(const fs::path& data) {
  if (const char* folder = getenv("XDG_CACHE_HOME"); folder && *folder) return fs::path(folder) / "Vornhelm";
  if (const char* home = getenv("HOME"); home && *home) return fs::path(home) / ".cache" / "Vornhelm";
  return data / "cache";
}
}  // namespace

const GameFolders& Files() {
  static const fs::path data = FromSdl(SDL_GetPrefPath(nullptr, "Vornhelm"), "Vornhelm-data");
  static const GameFolders folders{Folder(data), Folder(CacheFolder(data)), Folder(FromSdl(SDL_GetBasePath(), "."))};
  return folders;
}
