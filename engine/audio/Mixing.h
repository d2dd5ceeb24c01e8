#pragma once
#include <atomic>
#include <cstdint>
#include <mutex>
#include <vector>

/// The library that mixes, on a device without loudspeakers: whoever wants to hear something asks for the next samples.
/// That makes starts exact to the sample, lets tests hear all, and keeps sounds going when the output changes.
/// From any thread.
class Mixing {
 public:
  static constexpr int frequency = 48000;
  static Mixing& Get();

  /// Left and right in turn; `count` samples each.
  void Next(float* out, size_t count);
  /// Samples mixed so far.
  uint64_t clock() const { return m_clock; }

  /// Starts a source of the library at that time on the clock, or now if it has passed.
  void StartAt(uint32_t source, uint64_t time);
  void Stop(uint32_t source);
  /// Playing, or waiting for its time.
  bool IsActive(uint32_t source);

 private:
  Mixing();
  ~Mixing();
  /// How many samples may be mixed before the next start.
  uint64_t StartDue();

  struct Start {
    uint32_t source;
    uint64_t time;
  };
  std::mutex m_lock;
  std::vector<Start> m_starts;
  std::atomic<uint64_t> m_clock = 0;
  void* m_device = nullptr;
  void* m_context = nullptr;
};
