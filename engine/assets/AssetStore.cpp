#include "engine/assets/AssetStore.h"

#include <mutex>

#include "engine/base/Threads.h"
#include "engine/device/Files.h"

AssetStore& Assets() {
  static AssetStore store;
  return store;
}

namespace {
AssetFile ReadAsset(CatalogueEntry entry) {
  std::string bytes = entry.file.empty() ? "" : ReadFile(entry.file);
  return {std::move(entry), std::move(bytes)};
}
}  // namespace

/// The reading of an asset's file. It happens only once: on another thread, or on the main thread if somebody can't wait for
/// that.
struct AssetReading {
  std::function<std::any(const AssetFile&)> decode;
  CatalogueEntry entry;

  AssetFile file{};
  std::any decoded{};
  std::exception_ptr failure{};
  std::once_flag once{};

  void Run() {
    std::call_once(once, [this] {
      try {
        file = ReadAsset(std::move(entry));
        decoded = decode(file);
      } catch (...) {
        failure = std::current_exception();
      }
    });
    if (failure) std::rethrow_exception(failure);
  }
};

const std::vector<std::string>& AssetStore::KindsOf(std::type_index type) const {
  static const std::vector<std::string> none;
  auto loader = m_loaders.find(type);
  return loader == m_loaders.end() ? none : loader->second.kinds;
}

std::shared_ptr<AssetRecord> AssetStore::Find(std::type_index type, std::string_view address, bool now, AssetRecord* neededBy) {
  std::pair key(type, std::string(address));
  auto known = m_records.find(key);
  std::shared_ptr<AssetRecord> record = known == m_records.end() ? nullptr : known->second.lock();
  if (record && neededBy) neededBy->needs.push_back(record);
  if (record && (record->status != AssetStatus::Loading || !now)) return record;

  size_t at = address.find('@');
  const CatalogueEntry* entry = catalogue.Find(address.substr(0, at), KindsOf(type));
  if (!record) {
    record = std::make_shared<AssetRecord>(type);
    record->address = address;
    if (!entry) {
      record->failure = "nothing at the address \"" + record->address + "\"";
      record->loaded->done = true;
      return record;
    }
    record->status = AssetStatus::Loading;
    m_records[std::move(key)] = record;
    if (neededBy) neededBy->needs.push_back(record);
  }
  const Loader& loader = m_loaders.at(type);
  CatalogueEntry asked = *entry;
  if (at != address.npos) asked.variant = address.substr(at + 1);
  if (now)
    LoadNow(record, loader, asked);
  else
    LoadLater(*this, record, loader, asked).Forget();
  return record;
}

namespace {
bool Reaches(const AssetRecord& from, const AssetRecord& target) {
  if (&from == &target) return true;
  for (auto& need : from.needs)
    if (need->status == AssetStatus::Loading && Reaches(*need, target)) return true;
  return false;
}
}  // namespace

std::shared_ptr<AssetRecord> AssetStore::FindNeed(const std::shared_ptr<AssetRecord>& of, std::type_index type,
                                                  std::string_view address, bool now) {
  auto known = m_records.find({type, std::string(address)});
  std::shared_ptr<AssetRecord> open = known == m_records.end() ? nullptr : known->second.lock();
  if (open && open->status == AssetStatus::Loading && Reaches(*open, *of)) {
    auto refused = std::make_shared<AssetRecord>(type);
    refused->address = address;
    refused->failure = "\"" + refused->address + "\" would need itself";
    refused->loaded->done = true;
    return refused;
  }
  return Find(type, address, now, of.get());
}

void AssetStore::LoadNow(const std::shared_ptr<AssetRecord>& record, const Loader& loader, const CatalogueEntry& entry) {
  try {
    std::shared_ptr<AssetReading> reading = std::move(record->reading);
    if (!reading) reading = std::make_shared<AssetReading>(loader.decode, entry);
    reading->Run();
    AssetLoad load(this, record, true);
    Task<Value> finish = loader.finish(std::move(reading->decoded), std::move(reading->file), std::move(load));
    if (!finish.Done()) throw std::logic_error("its loader waits for more than it asked for");
    record->value = finish.Get();
  } catch (const std::exception& failure) {
    record->failure = failure.what();
  }
  End(*record);
}

Task<> AssetStore::LoadLater(AssetStore& store, std::shared_ptr<AssetRecord> record, Loader loader, CatalogueEntry entry) {
  auto reading = std::make_shared<AssetReading>(loader.decode, entry);
  record->reading = reading;
  auto job = [reading] { reading->Run(); };
  Value value;
  std::string failure;
  try {
    co_await OnWorker(std::move(job));
    if (record->status != AssetStatus::Loading) co_return;  // somebody needed it at once, and has read it meanwhile
    record->reading = {};
    AssetLoad load(&store, record, false);
    value = co_await loader.finish(std::move(reading->decoded), std::move(reading->file), std::move(load));
  } catch (const std::exception& thrown) {
    failure = thrown.what();
  }
  for (size_t i = 0; i < record->needs.size(); i++) {
    Task<> need(record->needs[i]->loaded);
    co_await need;
  }
  if (record->status != AssetStatus::Loading) co_return;
  record->value = std::move(value);
  record->failure = std::move(failure);
  End(*record);
}

void AssetStore::End(AssetRecord& record) {
  if (!record.value && record.failure.empty()) record.failure = "its loader gave nothing";
  record.status = record.failure.empty() ? AssetStatus::Ready : AssetStatus::Failed;
  record.loaded->Finish();
}
