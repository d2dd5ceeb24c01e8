#pragma once
#include <map>

#include "engine/assets/AssetStore.h"
#include "game/base/Injector.h"

/// Keeps what the interface has loaded for as long as somebody owns it. One load serves all who ask for an address. An
/// owner that gets an asset twice releases it twice.
class UIResourceManager : public Owner {
 public:
  /// None when it cannot be loaded; the next one who asks tries again.
  template <class T> Task<Asset<T>> GetAsset(std::string assetAddress, Key owner) {
    if (!m_assets.contains(assetAddress)) Start<T>(assetAddress);
    Asset<T> asset = m_assets.at(assetAddress).As<T>();
    co_await asset.Loaded();
    if (!asset) {
      Drop(asset.record());
      co_return {};
    }
    m_assets.try_emplace(assetAddress, Holding{asset.record(), {}}).first->second.owners.push_back(owner);
    co_return asset;
  }
  /// Without an owner: it stays until one has taken and released it. An address may be started once; throws then.
  template <class T> Task<> StartLoadingAsset(std::string assetAddress) {
    if (m_assets.contains(assetAddress)) throw std::invalid_argument("\"" + assetAddress + "\" is loaded already");
    Start<T>(assetAddress);
    return m_assets.at(assetAddress).template As<T>().Loaded();
  }
  template <class T> Task<> StartLoadingAsset(AssetRef<T> assetReference) { return StartLoadingAsset<T>(assetReference.address); }
  /// Throws for an address that is not loaded.
  Task<> ReleaseAsset(std::string assetAddress, Key owner);
  int GetReferenceCount(const std::string& assetAddress) const;

 private:
  struct Holding {
    std::shared_ptr<AssetRecord> record;
    std::vector<Key> owners;  // one entry for each time they got it
    template <class T> Asset<T> As() const {
      if (record->type != typeid(T)) throw std::bad_cast();
      return Asset<T>(record);
    }
  };
  template <class T> void Start(const std::string& address) {
    Asset<T> asset = Assets().Load<T>(address);
    m_assets[address].record = asset.record();
  }
  void Drop(const std::shared_ptr<AssetRecord>& failed);

  std::map<std::string, Holding> m_assets;
};
