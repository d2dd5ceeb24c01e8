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

/// The file that a loader reads.
struct AssetFile {
  CatalogueEntry entry;
  std::string bytes;
};

/// Lets a loader use other assets for the new one. They are ready before it is, and stay as long as it does.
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

/// Loads assets by their addresses. Each is loaded once, however many ask for it, and freed when nobody needs it.
class AssetStore {
 public:
  Catalogue catalogue;

  /// Says how files of these kinds are loaded. `decode` runs on another thread, so it may use nothing but the file's bytes.
  /// `finish` makes the asset of its result on the main thread, and may load other assets for it and wait for them. Both may
  /// throw.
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
  /// The same for a `finish` that waits for nothing.
  template <class T, class Decoded>
  void AddSimpleLoader(std::vector<std::string> kinds, std::type_identity_t<std::function<Decoded(const AssetFile&)>> decode,
                       std::type_identity_t<std::function<std::shared_ptr<T>(Decoded)>> finish) {
    AddLoader<T, Decoded>(std::move(kinds), std::move(decode),
                          [finish](Decoded decoded, AssetFile, AssetLoad) { return DoneTask(finish(std::move(decoded))); });
  }

  /// Begins to load an asset. If the address is unknown, its status is Invalid at once.
  template <class T> Asset<T> Load(std::string_view address) { return Asset<T>(Find(typeid(T), address, false)); }
  template <class T> Asset<T> Load(const AssetRef<T>& reference) { return Load<T>(reference.address); }
  /// Loads an asset before it returns. Only for small files that belong to the program.
  template <class T> Asset<T> Now(std::string_view address) { return Asset<T>(Find(typeid(T), address, true)); }
  /// Loads all assets whose addresses begin so, in the catalogue's order: for example all pictures of a sheet.
  template <class T> std::vector<Asset<T>> AllNow(std::string_view addressPrefix) {
    std::vector<Asset<T>> all;
    for (auto* entry : catalogue.Below(addressPrefix, KindsOf(typeid(T)))) all.push_back(Now<T>(entry->address));
    return all;
  }
  /// Loads all assets with this label, in the catalogue's order. If one fails, it is left out, and this is logged.
  template <class T> Task<std::vector<Asset<T>>> LoadAll(std::string label) { return LoadLabelled<T>(*this, std::move(label)); }

  /// Makes an asset of something that has no address, such as a text in a test. What it needs is loaded before this returns.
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
  /// Invalid if `of` would need itself.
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
