#pragma once
#include <cstddef>
#include <string>
#include <vector>

#include "engine/base/Describe.h"

constexpr int frequency = 48000;

/// The samples of both sides.
struct Samples {
  std::vector<float> left, right;
  explicit Samples(size_t count = 0) : left(count), right(count) {}
  size_t size() const { return left.size(); }
  void Resize(size_t count) { left.resize(count), right.resize(count); }
};

/// Changes from one value to another, as in "900..500". There may be others between them, as in "500..900..400". A single value
/// stays the same.
struct Glide {
  float from = 0, to = 0;
  std::vector<float> between = {};
  Glide() = default;
  Glide(float value) : from(value), to(value) {}
  /// The value after this share of the time. It changes in ratios, which sounds even.
  float At(float share) const;
  bool operator==(const Glide&) const = default;
};
std::string FromText(std::string_view text, Glide& out);

/// Crackle is made of short sparks of noise. There are `rate` of them in a second.
enum class Wave { Sine, Triangle, Saw, Square, Noise, String, Crackle };
ENUM(Wave, Sine, Triangle, Saw, Square, Noise, String, Crackle)

/// One part of a voice: a wave with an envelope and a filter. Times are in seconds.
struct Layer {
  Wave wave = Wave::Sine;
  float volume = 1;
  float ratio = 1;  // multiplies the note's pitch
  Glide hertz;      // a fixed pitch, instead of the note's
  float bend = 0;   // half tones by which the pitch is off at the beginning
  float glide = 0.05f;

  float late = 0;  // seconds by which it begins later than the note
  float attack = 0.002f;
  float decay = 0.3f;  // seconds until it is 60 dB quieter
  float sustain = 0;   // the volume that it keeps until the note ends
  float release = 0.2f;

  float bell = 0;  // how strongly a second wave, `bellRatio` times as high, changes the sound; it fades within bellDecay
  float bellRatio = 1;
  float bellDecay = 0.2f;
  float vibrato = 0;  // half tones by which the pitch goes up and down
  float rate = 5;

  Glide low;   // hertz; only lower frequencies remain
  Glide band;  // hertz; only frequencies around this remain
  float width = 1;
  float sweep = 0.2f;   // seconds in which pitch and filter change
  bool follow = false;  // whether `hertz` and the filters are meant for c4, and change with the note

  std::string mouth = {};  // letters that are sung during the note: a e i o u, and m with a closed mouth
  float throat = 1;        // how much smaller the throat is than a man's: 2 for a mouse, 0.7 for an ox

  float tremble = 0;  // by how much it gets quieter, `beat` times a second
  float rough = 0;    // the same at irregular times
  Glide beat = 8;

  int copies = 1;  // waves that are slightly out of tune, and come from different sides
  float detune = 0.1f;
  float pan = 0;  // −1 is left, 1 is right

  DESCRIBE(Layer, Nothing,
           FIELDS(wave, volume, ratio, hertz, bend, glide, late, attack, decay, sustain, release, bell, bellRatio, bellDecay,
                  vibrato, rate, low, band, width, sweep, follow, mouth, throat, tremble, rough, beat, copies, detune, pan))
};

struct Voice {
  std::string name;
  float volume = 1;
  float room = 0.12f;  // how loud its echo is
  std::vector<Layer> layers = {};
  DESCRIBE(Voice, Nothing, FIELDS(volume, room))
};

/// How a note changes while it is held. Pitch and filters are multiplied by `slide`, and the volume by `swell`.
struct Shape {
  Glide slide = 1, swell = 1;
  bool operator==(const Shape&) const = default;
};

/// Plays one note until nothing is heard any more. `held` is the time until the key is released.
Samples Play(const Voice& voice, float pitch, float held, const Shape& shape = {});
