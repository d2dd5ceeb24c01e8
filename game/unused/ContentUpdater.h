#pragma once
#include <optional>

#include "engine/objects/Component.h"
#include "game/base/GameEvents.h"
#include "game/base/content/RemoteContent.h"

/// What a check has found missing. Kilobytes have 1000 bytes.
struct ContentUpdateInfo {
  float totalDownloadSizeKb = 0;
  std::vector<std::string> keysToUpdate;
};

/// Brings the content of one web server up to date: load its catalogue, check, and download what the check found.
class ContentUpdater : public Owner, public IDownloadProgressReporter {
 public:
  explicit ContentUpdater(std::string remoteContentCatalogAddress) : m_catalogAddress(std::move(remoteContentCatalogAddress)) {}

  Task<bool> LoadRemoteContentCatalog();
  /// None after any failure, which is logged.
  Task<std::optional<ContentUpdateInfo>> CheckRemoteContentUpdate();
  /// Tries everything; false when something could not be had. One at a time.
  Task<bool> DownloadContent(ContentUpdateInfo contentUpdateInfo);
  bool IsDownloading() const { return m_isDownloading; }
  /// Rises with each finished key.
  float GetDownloadProgress() const override;
  void DeleteAllCachedData() { RemoteContent::ClearCache(); }

 private:
  Task<> UpdateRemoteContentCatalog();
  ContentUpdateInfo GetContentUpdateInfo() const;
  Task<bool> DownloadAll(std::vector<std::string> keys);

  RemoteContent m_content;
  std::string m_catalogAddress;
  bool m_remoteCatalogLoaded = false;
  bool m_isDownloading = false;
  uint64_t m_downloadedBytes = 0;  // of the present or the last download
  float m_totalDownloadSizeKb = 0;
};

/// An updater for the catalogue that a scene names.
class ContentUpdateBehaviour : public Component {
 public:
  Task<> LoadRemoteContentCatalog();
  Task<std::optional<ContentUpdateInfo>> CheckRemoteContentUpdate();
  /// What the last check found.
  Task<bool> DownloadRemoteContent();
  const std::optional<ContentUpdateInfo>& CheckedContentUpdateInfo() const { return m_checkedContentUpdateInfo; }
  float GetDownloadProgress() const { return m_contentUpdater->GetDownloadProgress(); }
  void DeleteAllContentCachedData() { m_contentUpdater->DeleteAllCachedData(); }

 protected:
  void OnStart() override { m_contentUpdater = Make<ContentUpdater>(m_remoteContentCatalogAddress); }

 private:
  std::string m_remoteContentCatalogAddress = "http://localhost/Dev/Windows/catalog_remote_Dev.json";
  Owned<ContentUpdater> m_contentUpdater;
  std::optional<ContentUpdateInfo> m_checkedContentUpdateInfo;
  COMPONENT(ContentUpdateBehaviour, Component,
            NAMED(m_remoteContentCatalogAddress, "address")
                CALLS(LoadRemoteContentCatalog, CheckRemoteContentUpdate, DownloadRemoteContent, DeleteAllContentCachedData))
};
