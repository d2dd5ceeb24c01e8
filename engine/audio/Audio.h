#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Signal.h"

/// Mixes all sounds. To play one, use a Source. It has a clock of its own, which goes on while the game is paused. Only for the
/// main thread.
class AudioSystem : public Owner {
 public:
  /// The clock in seconds, for Source::PlayAt().
  double Time() const;

  /// Starts as the command line says: `--sound FILE` writes all sounds into a file, and `--headless` keeps quiet.
  void StartAsAsked();
  /// Uses the loudspeakers from now on. Before this, or if there are none, the clock moves with the frames.
  void Start();
  void Stop();
  /// Opens the output again. With a smaller buffer sounds begin sooner, and with a larger one they are less likely to stutter.
  void Restart(int bufferSize);
  int bufferSize() const { return m_bufferSize; }
  bool HasOutput() const { return m_device != 0; }
  /// True if the sound comes out of another device now, and false after Restart().
  Signal<bool> deviceChanged;

  /// Writes all sounds into a WAV file from now on, instead of playing them.
  void Record(const std::string& file);

  /// For tests without Start(): gives the next `count` samples, left and right in turn.
  std::vector<float> Mix(size_t count);
  /// Moves the clock once a frame if there is no output.
  void FollowFrame();

 private:
  friend AudioSystem& Audio();
  AudioSystem() = default;
  ~AudioSystem();
  void Open();
  void Close();
  static int Watch(void* self, union SDL_Event* event);

  std::shared_ptr<struct SoundRecorder> m_recorder;
  uint32_t m_device = 0;
  uint64_t m_frame = 0;
  int m_bufferSize = 512;
  bool m_started = false;
};

AudioSystem& Audio();
