#pragma once
#include <cstdint>
#include <cstring>
#include <type_traits>

/// A fingerprint of a picture, made of all that the picture depends on. As long as it is the same, the picture needn't be drawn
/// again.
class PicturePrint {
 public:
  /// Adds a number, or a record that holds nothing but numbers, without gaps between them.
  template <class T>
  requires std::is_trivially_copyable_v<T>
  void Add(const T& value) { Add(&value, sizeof value); }

  /// Adds which object it is, but not its contents.
  template <class T> void Add(T* object) { Add(reinterpret_cast<uintptr_t>(object)); }

  void Add(const void* bytes, size_t size) {
    const char* at = static_cast<const char*>(bytes);
    uint64_t word = 0;
    for (; size >= sizeof word; size -= sizeof word, at += sizeof word) {
      memcpy(&word, at, sizeof word);
      Mix(word);
    }
    word = size;
    if (size) memcpy(&word, at, size);
    Mix(word);
  }
  bool operator==(const PicturePrint&) const = default;

 private:
  void Mix(uint64_t word) {
    m_value = (m_value ^ word) * 0x9e3779b97f4a7c15u;
    m_value ^= m_value >> 32;
  }
  uint64_t m_value = 0;
};
