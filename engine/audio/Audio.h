#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Signal.h"

/// Where all sound comes together; Source.h is how the game plays it. One clock counts what was mixed: it goes on while
/// the game is paused. Main thread only.
class AudioSystem : public Owner {
 public:
  /// In seconds; for Source::PlayAt.
  double Time() const;

  /// As the command line says: `--sound FILE` writes what would be heard instead, `--headless` keeps quiet.
  void StartAsAsked();
  /// Plays through the loudspeakers from now on. Before, and on a machine without any, the clock follows the frames.
  void Start();
  void Stop();
  /// Opens the output anew; what plays goes on. Fewer samples at once answer sooner, more are safer.
  void Restart(int bufferSize);
  int bufferSize() const { return m_bufferSize; }
  bool HasOutput() const { return m_device != 0; }
  /// True when the sound leaves through another device now, false after Restart().
  Signal<bool> deviceChanged;

  /// Without an output: writes to a WAV file what is heard from now on.
  void Record(const std::string& file);

  /// For tests, without Start(): what is heard in the next `count` samples, left and right in turn.
  std::vector<float> Mix(size_t count);
  /// Moves the clock once a frame where no output does.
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
