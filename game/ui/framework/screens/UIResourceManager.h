#pragma once
#include <map>

#include "engine/assets/AssetStore.h"
#include "game/base/Injector.h"

/// Loads assets for the interface, and keeps each one as long as it has an owner. If several ask for the same address, it is only
/// loaded once. An owner that has got an asset twice must release it twice.
class UIResourceManager : public Owner {
 public:
  /// Empty if the asset can't be loaded. The next call tries again.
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
  /// Loads an asset before anybody owns it. It stays until an owner has got and released it. Throws if the address was already
  /// started.
  template <class T> Task<> StartLoadingAsset(std::string assetAddress) {
    if (m_assets.contains(assetAddress)) throw std::invalid_argument("\"" + assetAddress + "\" is loaded already");
    Start<T>(assetAddress);
    return m_assets.at(assetAddress).template As<T>().Loaded();
  }
  template <class T> Task<> StartLoadingAsset(AssetRef<T> assetReference) { return StartLoadingAsset<T>(assetReference.address); }
  /// Throws if the address isn't loaded.
  Task<> ReleaseAsset(std::string assetAddress, Key owner);
  int GetReferenceCount(const std::string& assetAddress) const;

 private:
  struct Holding {
    std::shared_ptr<AssetRecord> record;
    std::vector<Key> owners;  // contains an owner as often as it has got the asset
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
