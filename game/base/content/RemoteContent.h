#pragma once
#include <string>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/base/Task.h"
#include "engine/device/Files.h"

/// One file that a web server offers under an address of the asset store.
struct RemoteFile {
  std::string Address;
  std::string Kind;    // chooses the loader
  std::string Sha256;  // of its bytes; also its name, there and here
  uint64_t Size = 0;   // bytes
  DESCRIBE(RemoteFile, Nothing, FIELDS(Address, Kind, Sha256, Size))
};

struct RemoteCatalog {
  int Version = 0;
  std::vector<RemoteFile> Files;
  DESCRIBE(RemoteCatalog, Nothing, FIELDS(Version, Files))
};

/// Content from web servers. Each has a catalogue, a JSON file, and beside it the files that the catalogue lists. What was
/// fetched stays in the cache folder, and the asset store knows it by its address.
class RemoteContent : public Owner {
 public:
  /// Where fetched files are kept.
  static Folder CacheFolder();
  static void ClearCache();

  /// False when it can't be had; the reason is logged.
  Task<bool> LoadCatalog(std::string url);
  /// The loaded catalogues of which there is a newer version. Fails when a server doesn't answer.
  Task<std::vector<std::string>> CheckForCatalogUpdates();
  Task<> UpdateCatalogs(std::vector<std::string> urls);

  /// What the catalogues list, each address once.
  std::vector<std::string> Keys() const;
  /// Bytes that are still missing here.
  uint64_t DownloadSize(const std::string& key) const;
  /// False when it can't be had, or isn't what the catalogue says.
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
