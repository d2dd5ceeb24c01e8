#pragma once
#include <atomic>
#include <cstdint>
#include <map>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/audio/SoundStream.h"

/// Runs the mixing library without loudspeakers, and gives its samples to whoever asks. So sounds begin at exactly the right
/// sample, tests can listen, and sounds go on when the output changes. All threads may use it.
class Mixing {
 public:
  static constexpr int frequency = 48000;
  static Mixing& Get();

  /// Gives the next `count` samples, left and right in turn.
  void Next(float* out, size_t count);
  /// How many samples have been mixed.
  uint64_t clock() const { return m_clock; }

  /// Starts a source of the library at this time of the clock, or at once if that has passed.
  void StartAt(uint32_t source, uint64_t time);
  /// Lets a source fade, as a sudden end would click, and gives it back to the library. The sound stays in memory until then.
  void End(uint32_t source, std::shared_ptr<const void> sound);
  /// Lets a source play a long sound, beginning at this sample. The sound is decoded while it is played.
  void Stream(uint32_t source, std::shared_ptr<const std::string> file, bool loop, size_t from);
  void SetLoop(uint32_t source, bool loop);
  /// Whether a source is playing, or will begin later.
  bool IsActive(uint32_t source);

 private:
  Mixing();
  ~Mixing();
  /// How many samples can be mixed before a source must start, or before a long sound must be decoded further.
  uint64_t StartDue();
  void Release(uint32_t source);

  struct Start {
    uint32_t source;
    uint64_t time;
  };
  struct Ending {
    uint32_t source;
    std::shared_ptr<const void> sound;
    bool hasFaded = false;  // the samples that are being mixed now contain its end
  };
  std::mutex m_lock;
  std::vector<Start> m_starts;
  std::vector<Ending> m_endings;
  std::map<uint32_t, SoundStream> m_streams;  // the long sound of each source
  std::atomic<uint64_t> m_clock = 0;
  void* m_device = nullptr;
  void* m_context = nullptr;
};
