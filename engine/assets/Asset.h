#pragma once
#include <memory>
#include <string>
#include <typeindex>
#include <utility>
#include <vector>

#include "engine/base/Task.h"

enum class AssetStatus { Invalid, Loading, Ready, Failed };

struct AssetReading;  // reads an asset's file

/// What an Asset refers to. All who load the same address share it. Only the asset store changes it.
struct AssetRecord {
  std::string address;
  std::type_index type;
  AssetStatus status = AssetStatus::Invalid;
  std::string failure;                              // why it is invalid or failed
  std::shared_ptr<void> value;                      // the loaded thing, if the status is Ready
  std::shared_ptr<AssetReading> reading;            // null unless another thread is reading it
  std::vector<std::shared_ptr<AssetRecord>> needs;  // other assets that this one uses
  std::shared_ptr<TaskResult<void>> loaded = std::make_shared<TaskResult<void>>();

  explicit AssetRecord(std::type_index t) : type(t) {}
};

/// Refers to something that is loaded by its address. When nobody refers to it any more, its memory is freed. If loading fails,
/// the status says so, and nothing is thrown. Only for the main thread.
template <class T> class Asset {
 public:
  using Value = T;
  Asset() = default;
  explicit Asset(std::shared_ptr<AssetRecord> record) : m_record(std::move(record)) {}

  /// Makes an asset of something that the code has made. Nobody can load it by its address.
  static Asset Of(std::shared_ptr<T> value, std::string address = {}) {
    auto record = std::make_shared<AssetRecord>(typeid(T));
    record->address = std::move(address);
    record->status = AssetStatus::Ready;
    record->value = std::move(value);
    record->loaded->done = true;
    return Asset(std::move(record));
  }

  /// Null unless it is ready.
  T* Get() const { return m_record && m_record->status == AssetStatus::Ready ? static_cast<T*>(m_record->value.get()) : nullptr; }
  explicit operator bool() const { return Get() != nullptr; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (T* value = Get()) return *value;
    throw UsedAfterEnd{};
  }

  AssetStatus status() const { return m_record ? m_record->status : AssetStatus::Invalid; }
  std::string failure() const { return m_record ? m_record->failure : "no asset"; }
  std::string address() const { return m_record ? m_record->address : std::string(); }
  /// Waits until it is ready, or until it has failed. Never throws.
  Task<> Loaded() const { return m_record ? Task<>(m_record->loaded) : DoneTask(); }
  const std::shared_ptr<AssetRecord>& record() const { return m_record; }
  /// Whether both refer to the same thing. Two things with equal contents are different.
  bool operator==(const Asset& other) const { return m_record == other.m_record; }

 private:
  std::shared_ptr<AssetRecord> m_record;
};

/// The address of an asset, for templates and tables. It loads nothing by itself.
template <class T> struct AssetRef {
  std::string address;
  bool IsSet() const { return !address.empty(); }
  bool operator==(const AssetRef&) const = default;
};

template <class T> std::string FromText(std::string_view text, AssetRef<T>& out) {
  out.address = text;
  return {};
}
