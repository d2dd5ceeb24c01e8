#include "game/unused/ContentUpdater.h"

#include "engine/base/Log.h"

Task<bool> ContentUpdater::LoadRemoteContentCatalog() {
  bool loaded = co_await m_content.LoadCatalog(m_catalogAddress);
  m_remoteCatalogLoaded |= loaded;
  co_return loaded;
}

Task<std::optional<ContentUpdateInfo>> ContentUpdater::CheckRemoteContentUpdate() {
  std::optional<ContentUpdateInfo> info;
  if (!m_remoteCatalogLoaded) {
    LogError("[ContentUpdater] - Load the remote catalog before checking for updates");
    co_return info;
  }
  try {
    co_await UpdateRemoteContentCatalog();
    info = GetContentUpdateInfo();
  } catch (const std::runtime_error& failure) {
    LogError("{}", failure.what());
  }
  co_return info;
}

Task<> ContentUpdater::UpdateRemoteContentCatalog() {
  LogInfo("[ContentUpdater] - Updating Remote Catalogs...");
  std::vector<std::string> catalogs;
  try {
    catalogs = co_await m_content.CheckForCatalogUpdates();
  } catch (const std::runtime_error& failure) {
    LogError("[ContentUpdater] - Error CheckForCatalogUpdates: {}", failure.what());
  }
  if (catalogs.empty()) LogInfo("[ContentUpdater] - All remote catalogs are up to date");
  for (const std::string& id : catalogs) LogInfo("[ContentUpdater] - Catalog {} new version detected", id);
  co_await m_content.UpdateCatalogs(catalogs);
  for (const std::string& id : catalogs) LogInfo("[ContentUpdater] - Catalog {} updated", id);
}

ContentUpdateInfo ContentUpdater::GetContentUpdateInfo() const {
  LogInfo("[ContentUpdater] - Checking if there's content pending to download...");
  ContentUpdateInfo info;
  uint64_t bytes = 0;
  for (const std::string& key : m_content.Keys()) {
    uint64_t size = m_content.DownloadSize(key);
    if (size > 0) info.keysToUpdate.push_back(key);
    bytes += size;
  }
  if (bytes == 0) LogInfo("[ContentUpdater] - All content is up to date");
  info.totalDownloadSizeKb = float(bytes) / 1000;
  return info;
}

Task<bool> ContentUpdater::DownloadContent(ContentUpdateInfo info) {
  m_isDownloading = true;
  m_downloadedBytes = 0;
  m_totalDownloadSizeKb = info.totalDownloadSizeKb;
  if (m_totalDownloadSizeKb == 0) LogError("[ContentUpdater] - Nothing to download");
  bool success = false;
  try {
    success = co_await DownloadAll(std::move(info.keysToUpdate));
  } catch (const std::runtime_error& failure) {
    LogError("[ContentUpdater] - error downloading content update: {}", failure.what());
  }
  m_isDownloading = false;
  co_return success;
}

Task<bool> ContentUpdater::DownloadAll(std::vector<std::string> keys) {
  if (keys.empty()) co_return true;
  LogInfo("[ContentUpdater] - Downloading pending content...");
  bool success = true;
  for (const std::string& key : keys) {
    uint64_t size = m_content.DownloadSize(key);
    bool done = co_await m_content.Download(key);
    if (done) m_downloadedBytes += size;
    success &= done;
  }
  LogInfo("[ContentUpdater] - Finished downloading");
  co_return success;
}

float ContentUpdater::GetDownloadProgress() const {
  float downloadedKb = float(m_downloadedBytes) / 1000;
  if (m_totalDownloadSizeKb == 0 || (!m_isDownloading && downloadedKb != m_totalDownloadSizeKb)) return 0;
  return downloadedKb / m_totalDownloadSizeKb;
}

Task<> ContentUpdateBehaviour::LoadRemoteContentCatalog() { co_await m_contentUpdater->LoadRemoteContentCatalog(); }

Task<std::optional<ContentUpdateInfo>> ContentUpdateBehaviour::CheckRemoteContentUpdate() {
  m_checkedContentUpdateInfo = co_await m_contentUpdater->CheckRemoteContentUpdate();
  co_return m_checkedContentUpdateInfo;
}

Task<bool> ContentUpdateBehaviour::DownloadRemoteContent() {
  ContentUpdateInfo info = m_checkedContentUpdateInfo.value_or(ContentUpdateInfo());
  bool success = co_await m_contentUpdater->DownloadContent(info);
  if (success) m_checkedContentUpdateInfo.reset();
  co_return success;
}
