#pragma once
#include <atomic>
#include <cstdint>
#include <map>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/audio/SoundStream.h"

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
  /// Stops a source and gives it back to the library. What is heard just then fades first, as a cut would click; its sound is
  /// held until it has.
  void End(uint32_t source, std::shared_ptr<const void> sound);
  /// Gives a source its long sound, which is decoded as it plays, from that sample on. Until its end.
  void Stream(uint32_t source, std::shared_ptr<const std::string> file, bool loop, size_t from);
  void SetLoop(uint32_t source, bool loop);
  /// Playing, or waiting for its time.
  bool IsActive(uint32_t source);

 private:
  Mixing();
  ~Mixing();
  /// How many samples may be mixed before the next start, and before streams need more.
  uint64_t StartDue();
  void Release(uint32_t source);

  struct Start {
    uint32_t source;
    uint64_t time;
  };
  struct Ending {
    uint32_t source;
    std::shared_ptr<const void> sound;
    bool hasFaded = false;  // within the samples that are mixed now
  };
  std::mutex m_lock;
  std::vector<Start> m_starts;
  std::vector<Ending> m_endings;
  std::map<uint32_t, SoundStream> m_streams;  // by source
  std::atomic<uint64_t> m_clock = 0;
  void* m_device = nullptr;
  void* m_context = nullptr;
};
