#pragma once
#include <string>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/base/Task.h"
#include "engine/device/Files.h"

/// A file on a web server that can be loaded by an address, like the game's own content.
struct RemoteFile {
  std::string Address;
  std::string Kind;    // tells which loader reads it
  std::string Sha256;  // of its content; it is also the file's name on the server and in the cache
  uint64_t Size = 0;   // in bytes
  DESCRIBE(RemoteFile, Nothing, FIELDS(Address, Kind, Sha256, Size))
};

struct RemoteCatalog {
  int Version = 0;
  std::vector<RemoteFile> Files;
  DESCRIBE(RemoteCatalog, Nothing, FIELDS(Version, Files))
};

/// Downloads content from web servers. Each server has a catalogue, a JSON file that lists its other files. Downloaded files are
/// kept in the cache folder, and can be loaded by their addresses.
class RemoteContent : public Owner {
 public:
  static Folder CacheFolder();
  static void ClearCache();

  /// False if the catalogue can't be loaded; the log says why.
  Task<bool> LoadCatalog(std::string url);
  /// Gives the URLs of catalogues that have a newer version on the server. Throws if a server doesn't answer.
  Task<std::vector<std::string>> CheckForCatalogUpdates();
  Task<> UpdateCatalogs(std::vector<std::string> urls);

  /// All addresses in the catalogues, each once.
  std::vector<std::string> Keys() const;
  /// How many bytes of it haven't been downloaded yet.
  uint64_t DownloadSize(const std::string& key) const;
  /// False if it can't be downloaded, or isn't the file that the catalogue describes.
  Task<bool> Download(std::string key);

 private:
  struct Source {
    std::string url;
    RemoteCatalog catalog;
  };
  struct Found {
    const Source* source = nullptr;
    const RemoteFile* file = nullptr;
  };
  static Task<RemoteCatalog> Fetch(std::string url);
  void SetCatalog(const std::string& url, RemoteCatalog catalog);
  Found Find(const std::string& key) const;

  std::vector<Source> m_sources;
};
