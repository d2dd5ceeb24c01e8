#pragma once
#include <cstdint>
#include <cstring>
#include <type_traits>

/// Of all that a picture is made of. While it stays the same, so does the picture, and nobody needs to draw it again.
class PicturePrint {
 public:
  /// Numbers, and records of numbers without a gap between them.
  template <class T>
  requires std::is_trivially_copyable_v<T>
  void Add(const T& value) { Add(&value, sizeof value); }

  /// Which object it is, not what it holds.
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
