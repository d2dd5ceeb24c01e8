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
  void Resize(size_t count) { left.resize(count), right.resize(count); }
};

/// From one value to another, as "900..500", also by way of others, as "500..900..400"; one alone stays.
struct Glide {
  float from = 0, to = 0;
  std::vector<float> between = {};
  Glide() = default;
  Glide(float value) : from(value), to(value) {}
  /// Evenly for the ear: in ratios.
  float At(float share) const;
  bool operator==(const Glide&) const = default;
};
std::string FromText(std::string_view text, Glide& out);

/// Crackle is short sparks of noise, `rate` of them a second.
enum class Wave { Sine, Triangle, Saw, Square, Noise, String, Crackle };
ENUM(Wave, Sine, Triangle, Saw, Square, Noise, String, Crackle)

/// One part of a voice: a wave, shaped by an envelope and a filter. Times are in seconds.
struct Layer {
  Wave wave = Wave::Sine;
  float volume = 1;
  float ratio = 1;  // of the note's pitch
  Glide hertz;      // a pitch of its own instead
  float bend = 0;   // so many half tones away at first
  float glide = 0.05f;

  float late = 0;  // begins so much after the note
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
  float sweep = 0.2f;   // how long pitch and filter take
  bool follow = false;  // pitch and filter of its own are meant for c4, and move with the note

  std::string mouth = {};  // says these letters while the note is held: a e i o u, m closed
  float throat = 1;        // how much smaller than a man's: 2 for a mouse, 0.7 for an ox

  float tremble = 0;  // how much quieter it gets `beat` times a second
  float rough = 0;    // the same, but at random
  Glide beat = 8;

  int copies = 1;  // slightly out of tune, spread over the sides
  float detune = 0.1f;
  float pan = 0;  // −1 is left

  DESCRIBE(Layer, Nothing,
           FIELDS(wave, volume, ratio, hertz, bend, glide, late, attack, decay, sustain, release, bell, bellRatio, bellDecay,
                  vibrato, rate, low, band, width, sweep, follow, mouth, throat, tremble, rough, beat, copies, detune, pan))
};

struct Voice {
  std::string name;
  float volume = 1;
  float room = 0.12f;  // how much of it the room answers
  std::vector<Layer> layers = {};
  DESCRIBE(Voice, Nothing, FIELDS(volume, room))
};

/// How a note changes while it is held: pitch and filters in ratios, and its volume.
struct Shape {
  Glide slide = 1, swell = 1;
  bool operator==(const Shape&) const = default;
};

/// One note, for as long as it is heard. `held` is how long the key is down.
Samples Play(const Voice& voice, float pitch, float held, const Shape& shape = {});
