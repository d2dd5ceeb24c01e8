#pragma once
#include <optional>

#include "engine/objects/Component.h"
#include "game/base/GameEvents.h"
#include "game/base/content/RemoteContent.h"

/// The content that is missing on this device. A kilobyte has 1000 bytes.
struct ContentUpdateInfo {
  float totalDownloadSizeKb = 0;
  std::vector<std::string> keysToUpdate;
};

/// Updates the content of a web server: loads its catalogue, checks what is missing, and downloads that.
class ContentUpdater : public Owner, public IDownloadProgressReporter {
 public:
  explicit ContentUpdater(std::string remoteContentCatalogAddress) : m_catalogAddress(std::move(remoteContentCatalogAddress)) {}

  Task<bool> LoadRemoteContentCatalog();
  /// Empty if anything has failed; the log says why.
  Task<std::optional<ContentUpdateInfo>> CheckRemoteContentUpdate();
  /// Downloads everything that it can get. False if anything is missing afterwards. Only one download can run at a time.
  Task<bool> DownloadContent(ContentUpdateInfo contentUpdateInfo);
  bool IsDownloading() const { return m_isDownloading; }
  /// Grows with each downloaded file.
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
  uint64_t m_downloadedBytes = 0;  // in the present or last download
  float m_totalDownloadSizeKb = 0;
};

/// Updates the content of the catalogue that a scene names.
class ContentUpdateBehaviour : public Component {
 public:
  Task<> LoadRemoteContentCatalog();
  Task<std::optional<ContentUpdateInfo>> CheckRemoteContentUpdate();
  /// Downloads what the last check has found.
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
