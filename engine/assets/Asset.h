#pragma once
#include <memory>
#include <string>
#include <typeindex>
#include <utility>
#include <vector>

#include "engine/base/Task.h"

enum class AssetStatus { Invalid, Loading, Ready, Failed };

struct AssetReading;  // of its file

/// One loaded thing, shared by all who ask for it. Only the asset store writes it.
struct AssetRecord {
  std::string address;
  std::type_index type;
  AssetStatus status = AssetStatus::Invalid;
  std::string failure;                              // why it is invalid or failed
  std::shared_ptr<void> value;                      // of the asset's type, while ready
  std::shared_ptr<AssetReading> reading;            // while it loads in the background
  std::vector<std::shared_ptr<AssetRecord>> needs;  // what this one is made of
  std::shared_ptr<TaskResult<void>> loaded = std::make_shared<TaskResult<void>>();

  explicit AssetRecord(std::type_index t) : type(t) {}
};

/// A shared handle: the last holder's end releases what was loaded. A failure is a state, never thrown.
/// Main thread only.
template <class T> class Asset {
 public:
  using Value = T;
  Asset() = default;
  explicit Asset(std::shared_ptr<AssetRecord> record) : m_record(std::move(record)) {}

  /// An asset that was made by code: ready at once, found by nobody else.
  static Asset Of(std::shared_ptr<T> value, std::string address = {}) {
    auto record = std::make_shared<AssetRecord>(typeid(T));
    record->address = std::move(address);
    record->status = AssetStatus::Ready;
    record->value = std::move(value);
    record->loaded->done = true;
    return Asset(std::move(record));
  }

  /// None unless it is ready.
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
  /// Done when it is ready or has failed; never fails itself.
  Task<> Loaded() const { return m_record ? Task<>(m_record->loaded) : DoneTask(); }
  const std::shared_ptr<AssetRecord>& record() const { return m_record; }
  /// The same loaded thing, not an equal one.
  bool operator==(const Asset& other) const { return m_record == other.m_record; }

 private:
  std::shared_ptr<AssetRecord> m_record;
};

/// A reference to an asset, kept in templates and tables; loads nothing by itself.
template <class T> struct AssetRef {
  std::string address;  // also the stable id
  bool IsSet() const { return !address.empty(); }
  bool operator==(const AssetRef&) const = default;
};

template <class T> std::string FromText(std::string_view text, AssetRef<T>& out) {
  out.address = text;
  return {};
}
