#include "game/base/content/RemoteContent.h"

#include <set>

#include "engine/assets/AssetStore.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/net/Http.h"

namespace {
bool IsHash(const std::string& text) {
  return text.size() == 64 && text.find_first_not_of("0123456789ABCDEF") == std::string::npos;
}

void Offer(const RemoteFile& file) {
  if (RemoteContent::CacheFolder().Has(file.Sha256))
    Assets().catalogue.Add({file.Address, file.Kind, RemoteContent::CacheFolder().Path(file.Sha256), {}, {}});
}
}  // namespace

Folder RemoteContent::CacheFolder() { return Folder(Files().cache.Path("RemoteContent")); }
void RemoteContent::ClearCache() { Files().cache.Delete("RemoteContent"); }

Task<RemoteCatalog> RemoteContent::Fetch(std::string url) {
  HttpAnswer answer = co_await Http({.url = url});
  if (!answer.Succeeded()) throw std::runtime_error(url + ": " + (answer.Answered() ? answer.reason : answer.failureText));
  RemoteCatalog catalog;
  ReadJson(answer.body, catalog).ThrowIfAny();
  for (const RemoteFile& file : catalog.Files)
    if (!IsHash(file.Sha256)) throw std::runtime_error(url + ": " + file.Address + " has no SHA-256");
  co_return catalog;
}

void RemoteContent::SetCatalog(const std::string& url, RemoteCatalog catalog) {
  std::erase_if(m_sources, [&](const Source& source) { return source.url == url; });
  for (const RemoteFile& file : catalog.Files) Offer(file);
  m_sources.push_back({url, std::move(catalog)});
}

Task<bool> RemoteContent::LoadCatalog(std::string url) {
  try {
    RemoteCatalog catalog = co_await Fetch(url);
    SetCatalog(url, std::move(catalog));
    co_return true;
  } catch (const std::runtime_error& failure) {
    LogError("{}", failure.what());
  }
  co_return false;
}

Task<std::vector<std::string>> RemoteContent::CheckForCatalogUpdates() {
  std::vector<std::string> changed;
  std::vector<Source> known = m_sources;
  for (const Source& source : known) {
    RemoteCatalog catalog = co_await Fetch(source.url);
    if (catalog.Version > source.catalog.Version) changed.push_back(source.url);
  }
  co_return changed;
}

Task<> RemoteContent::UpdateCatalogs(std::vector<std::string> urls) {
  for (const std::string& url : urls) {
    RemoteCatalog catalog = co_await Fetch(url);
    SetCatalog(url, std::move(catalog));
  }
}

std::vector<std::string> RemoteContent::Keys() const {
  std::vector<std::string> keys;
  std::set<std::string> known;
  for (const Source& source : m_sources)
    for (const RemoteFile& file : source.catalog.Files)
      if (known.insert(file.Address).second) keys.push_back(file.Address);
  return keys;
}

RemoteContent::Found RemoteContent::Find(const std::string& key) const {
  for (const Source& source : m_sources)
    for (const RemoteFile& file : source.catalog.Files)
      if (file.Address == key) return {&source, &file};
  return {};
}

uint64_t RemoteContent::DownloadSize(const std::string& key) const {
  const RemoteFile* file = Find(key).file;
  return !file || CacheFolder().Has(file->Sha256) ? 0 : file->Size;
}

Task<bool> RemoteContent::Download(std::string key) {
  Found found = Find(key);
  if (!found.file) co_return false;
  RemoteFile file = *found.file;
  HttpRequest request;
  request.url = found.source->url.substr(0, found.source->url.rfind('/') + 1) + file.Sha256;
  request.maxBytes = file.Size;
  HttpAnswer answer = co_await Http(std::move(request));
  if (!answer.Succeeded() || ToHex(Sha256(answer.body)) != file.Sha256) co_return false;
  CacheFolder().Write(file.Sha256, answer.body);
  Offer(file);
  co_return true;
}
