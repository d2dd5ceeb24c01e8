#pragma once
#include <any>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/assets/Catalogue.h"

class AssetStore;

/// The file behind an address, as a loader gets it.
struct AssetFile {
  CatalogueEntry entry;
  std::string bytes;
};

/// Given to a loader's `finish`: the assets that it asks for here belong to the new asset, and are ready before it.
/// In a load by Now(), they are ready when the call returns.
class AssetLoad {
 public:
  template <class T> Asset<T> Need(std::string_view address);

 private:
  friend class AssetStore;
  AssetLoad(AssetStore* store, std::shared_ptr<AssetRecord> record, bool now)
      : m_store(store), m_record(std::move(record)), m_now(now) {}
  AssetStore* m_store;
  std::shared_ptr<AssetRecord> m_record;
  bool m_now;
};

/// Loads by address. One load serves all who ask at once; what nobody holds is released.
class AssetStore {
 public:
  Catalogue catalogue;

  /// `decode` turns the file's bytes into something (on a worker thread, no shared state); `finish` makes the asset
  /// of it on the main thread: it may ask for further assets and, as a task, wait for them. Both may throw.
  template <class T, class Decoded>
  void AddLoader(std::vector<std::string> kinds, std::type_identity_t<std::function<Decoded(const AssetFile&)>> decode,
                 std::type_identity_t<std::function<Task<std::shared_ptr<T>>(Decoded, AssetFile, AssetLoad)>> finish) {
    Loader& loader = m_loaders.insert_or_assign(typeid(T), Loader{}).first->second;
    loader.kinds = std::move(kinds);
    loader.decode = [decode](const AssetFile& file) { return std::any(std::make_shared<Decoded>(decode(file))); };
    loader.finish = [finish](std::any decoded, AssetFile file, AssetLoad load) {
      auto value = std::any_cast<std::shared_ptr<Decoded>>(std::move(decoded));
      return Forget(finish(std::move(*value), std::move(file), std::move(load)));
    };
  }
  /// The same for a `finish` that has nothing to wait for.
  template <class T, class Decoded>
  void AddSimpleLoader(std::vector<std::string> kinds, std::type_identity_t<std::function<Decoded(const AssetFile&)>> decode,
                       std::type_identity_t<std::function<std::shared_ptr<T>(Decoded)>> finish) {
    AddLoader<T, Decoded>(std::move(kinds), std::move(decode),
                          [finish](Decoded decoded, AssetFile, AssetLoad) { return DoneTask(finish(std::move(decoded))); });
  }

  /// The state says what became of it: invalid at once for an unknown address.
  template <class T> Asset<T> Load(std::string_view address) { return Asset<T>(Find(typeid(T), address, false)); }
  template <class T> Asset<T> Load(const AssetRef<T>& reference) { return Load<T>(reference.address); }
  /// Built-in resources, ready when the call returns.
  template <class T> Asset<T> Now(std::string_view address) { return Asset<T>(Find(typeid(T), address, true)); }
  /// All with an address that begins so, as the pictures of a sheet; in the catalogue's order.
  template <class T> std::vector<Asset<T>> AllNow(std::string_view addressPrefix) {
    std::vector<Asset<T>> all;
    for (auto* entry : catalogue.Below(addressPrefix, KindsOf(typeid(T)))) all.push_back(Now<T>(entry->address));
    return all;
  }
  /// All with a label, in the catalogue's order; one that fails is left out and logged.
  template <class T> Task<std::vector<Asset<T>>> LoadAll(std::string label) { return LoadLabelled<T>(*this, std::move(label)); }

  /// Makes an asset of something that has no address, as a text in a test; what it needs is loaded at once.
  template <class T, class F> Asset<T> Make(std::string name, F&& finish) {
    auto record = std::make_shared<AssetRecord>(typeid(T));
    record->address = std::move(name);
    Task<std::shared_ptr<T>> made = finish(AssetLoad(this, record, true));
    record->value = made.Get();
    record->status = AssetStatus::Ready;
    record->loaded->done = true;
    return Asset<T>(std::move(record));
  }

  template <class T> bool Knows(std::string_view address) const { return catalogue.Find(address, KindsOf(typeid(T))); }

 private:
  friend class AssetLoad;
  using Value = std::shared_ptr<void>;
  struct Loader {
    std::vector<std::string> kinds;
    std::function<std::any(const AssetFile&)> decode;
    std::function<Task<Value>(std::any, AssetFile, AssetLoad)> finish;
  };
  template <class T> static Task<Value> Forget(Task<std::shared_ptr<T>> typed) {
    std::shared_ptr<T> value = co_await typed;
    co_return value;
  }

  const std::vector<std::string>& KindsOf(std::type_index type) const;
  std::shared_ptr<AssetRecord> Find(std::type_index type, std::string_view address, bool now, AssetRecord* neededBy = nullptr);
  void LoadNow(const std::shared_ptr<AssetRecord>& record, const Loader& loader, const CatalogueEntry& entry);
  static Task<> LoadLater(AssetStore& store, std::shared_ptr<AssetRecord> record, Loader loader, CatalogueEntry entry);
  /// An invalid asset when `of` would need itself.
  std::shared_ptr<AssetRecord> FindNeed(const std::shared_ptr<AssetRecord>& of, std::type_index type, std::string_view address,
                                        bool now);
  static void End(AssetRecord& record);

  template <class T> static Task<std::vector<Asset<T>>> LoadLabelled(AssetStore& store, std::string label) {
    std::vector<Asset<T>> loaded, ready;
    for (auto* entry : store.catalogue.Labelled(label, store.KindsOf(typeid(T)))) loaded.push_back(store.Load<T>(entry->address));
    for (auto& asset : loaded) {
      co_await asset.Loaded();
      if (asset)
        ready.push_back(asset);
      else
        ReportFailure(std::make_exception_ptr(std::runtime_error(asset.failure())), "loading " + asset.address());
    }
    co_return ready;
  }

  std::map<std::type_index, Loader> m_loaders;
  std::map<std::pair<std::type_index, std::string>, std::weak_ptr<AssetRecord>> m_records;
};

AssetStore& Assets();

template <class T> Asset<T> AssetLoad::Need(std::string_view address) {
  return Asset<T>(m_store->FindNeed(m_record, typeid(T), address, m_now));
}
