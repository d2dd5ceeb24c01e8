#pragma once
#include <cstddef>
#include <string>
#include <vector>

#include "engine/base/Describe.h"

constexpr int frequency = 48000;

/// Left and right.
struct Samples {
  std::vector<float> left, right;
  explicit Samples(size_t count = 0) : left(count), right(count) {}
  size_t size() const { return left.size(); }
};

/// From one value to another, as "900..500"; one alone stays.
struct Glide {
  float from = 0, to = 0;
  Glide() = default;
  Glide(float value) : from(value), to(value) {}
  /// Evenly for the ear: in ratios.
  float At(float share) const;
};
std::string FromText(std::string_view text, Glide& out);

enum class Wave { Sine, Triangle, Saw, Square, Noise, String };
ENUM(Wave, Sine, Triangle, Saw, Square, Noise, String)

/// One part of a voice: a wave, shaped by an envelope and a filter. Times are in seconds.
struct Layer {
  Wave wave = Wave::Sine;
  float volume = 1;
  float ratio = 1;  // of the note's pitch
  Glide hertz;      // a pitch of its own instead
  float bend = 0;   // so many half tones away at first
  float glide = 0.05f;

  float attack = 0.002f;
  float decay = 0.3f;  // until it is 60 dB quieter
  float sustain = 0;   // what stays until the note ends
  float release = 0.2f;

  float bell = 0;  // how much a second wave of `bellRatio` colours it; fades with bellDecay
  float bellRatio = 1;
  float bellDecay = 0.2f;
  float vibrato = 0;  // half tones
  float rate = 5;

  Glide low;   // lets through what is below, in hertz
  Glide band;  // lets through what is around
  float width = 1;
  float sweep = 0.2f;  // how long pitch and filter take

  int copies = 1;  // slightly out of tune, spread over the sides
  float detune = 0.1f;
  float pan = 0;  // −1 is left

  DESCRIBE(Layer, Nothing,
           FIELDS(wave, volume, ratio, hertz, bend, glide, attack, decay, sustain, release, bell, bellRatio, bellDecay, vibrato,
                  rate, low, band, width, sweep, copies, detune, pan))
};

struct Voice {
  std::string name;
  float volume = 1;
  float room = 0.12f;  // how much of it the room answers
  std::vector<Layer> layers = {};
  DESCRIBE(Voice, Nothing, FIELDS(volume, room))
};

/// One note, for as long as it is heard. `held` is how long the key is down.
Samples Play(const Voice& voice, float pitch, float held);
