#include "tools/sounds/Voice.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <numeric>
#include <utility>

#include "engine/base/FromText.h"

namespace {
constexpr float turn = 2 * std::numbers::pi_v<float>;
constexpr float middleC = 261.63f;
constexpr int block = 32;  // pitch and filters change only every so many samples

float Noise(uint32_t& seed) {
  seed = seed * 1664525 + 1013904223;
  return float(int32_t(seed)) / 2147483648.f;
}

/// Rounds the jump of a saw, so that it doesn't hiss.
float Corner(float phase, float step) {
  if (phase < step) return (phase / step) * (2 - phase / step) - 1;
  if (phase > 1 - step) return std::pow((phase - 1) / step + 1, 2.f);
  return 0;
}
float Saw(float phase, float step) { return 2 * phase - 1 - Corner(phase, step); }

/// How loud a sound still is after this time, if it falls by 60 dB in `seconds`.
float Fading(float time, float seconds) { return seconds <= 0 ? 0 : std::exp(-6.9f * time / seconds); }

class Envelope {
 public:
  Envelope(const Layer& layer, float held) : m_layer(layer), m_held(std::max(held, layer.attack)) {}
  float At(float time) const {
    if (m_layer.sustain <= 0 || time < m_held) return Down(time);
    return Down(m_held) * Fading(time - m_held, m_layer.release);
  }
  float Length() const { return m_layer.sustain > 0 ? m_held + m_layer.release : m_layer.attack + m_layer.decay; }

 private:
  float Down(float time) const {
    if (time < m_layer.attack) return std::sin(turn / 4 * time / m_layer.attack);
    return m_layer.sustain + (1 - m_layer.sustain) * Fading(time - m_layer.attack, m_layer.decay);
  }
  const Layer& m_layer;
  float m_held;
};

/// Keeps only frequencies below a pitch, or around it.
class Filter {
 public:
  void Tune(float hertz, float width) {
    m_g = std::tan(turn / 2 * std::clamp(hertz, 20.f, frequency * 0.45f) / frequency);
    m_k = width;
    m_a = 1 / (1 + m_g * (m_g + m_k));
  }
  void Next(float in) {
    float v3 = in - m_s2, v1 = m_a * (m_s1 + m_g * v3);
    low = m_s2 + m_g * v1;
    band = v1 * m_k;
    m_s1 = 2 * v1 - m_s1;
    m_s2 = 2 * low - m_s2;
  }
  float low = 0, band = 0;

 private:
  float m_g = 0, m_k = 1, m_a = 0, m_s1 = 0, m_s2 = 0;
};

/// The three frequencies by which the ear knows a letter, and how open the mouth is.
struct Vowel {
  std::array<float, 3> hertz;
  float open;
};
Vowel FindVowel(char letter) {
  switch (letter) {
    case 'i': return {{300, 2250, 3000}, 0.8f};
    case 'e': return {{520, 1840, 2500}, 0.9f};
    case 'a': return {{760, 1150, 2450}, 1};
    case 'o': return {{560, 850, 2400}, 1};
    case 'u': return {{330, 800, 2250}, 0.8f};
    default: return {{260, 1000, 2200}, 0.2f};
  }
}

/// Sounds like a plucked string: noise that is repeated with the string's pitch, and gets duller each time.
class String {
 public:
  String(float pitch, float decay, uint32_t seed) {
    float period = frequency / pitch - dullness;  // the averaging below delays it, too
    m_line.resize(size_t(period - 0.5f));
    for (float& sample : m_line) sample = Noise(seed);
    for (size_t i = 1; i < m_line.size(); i++) m_line[i] = 0.5f * (m_line[i] + m_line[i - 1]);
    float mean = std::accumulate(m_line.begin(), m_line.end(), 0.f) / float(m_line.size());
    for (float& sample : m_line) sample -= mean;
    float rest = period - float(m_line.size());
    m_tune = (1 - rest) / (1 + rest);
    m_kept = std::pow(0.001f, 1 / (pitch * decay));
  }
  float Next() {
    float now = m_line[m_place];
    float dull = (1 - dullness) * now + dullness * std::exchange(m_last, now);
    float tuned = m_tune * (dull - m_tuned) + std::exchange(m_lastDull, dull);
    m_tuned = tuned;
    m_line[m_place] = m_kept * tuned;
    m_place = (m_place + 1) % m_line.size();
    return now;
  }

 private:
  static constexpr float dullness = 0.3f;
  std::vector<float> m_line;
  size_t m_place = 0;
  float m_tune = 0, m_kept = 0, m_last = 0, m_lastDull = 0, m_tuned = 0;
};

class Generator {
 public:
  Generator(const Layer& layer, const Shape& shape, float pitch, float held, float detune, uint32_t seed)
      : m_layer(layer),
        m_shape(shape),
        m_held(std::max(held, 0.001f)),
        m_own(layer.follow ? pitch / middleC : 1),
        m_pitch(pitch * layer.ratio * std::exp2(detune / 12)),
        m_seed(seed),
        m_string(layer.wave == Wave::String ? m_pitch : 1000, layer.decay, seed) {
    m_phase = (Noise(m_seed) + 1) / 2 * float(layer.copies > 1);
  }

  void Tune(float time) {
    float share = std::min(time / std::max(m_layer.sweep, 0.001f), 1.f), held = std::min(time / m_held, 1.f);
    float slide = m_shape.slide.At(held), own = slide * m_own;
    float hertz = m_layer.hertz.from > 0 ? m_layer.hertz.At(share) * own : m_pitch * slide;
    float bent = m_layer.bend * Fading(time, m_layer.glide) + m_layer.vibrato * std::sin(turn * m_layer.rate * time);
    m_step = std::min(hertz * std::exp2(bent / 12) / frequency, 0.45f);
    m_bell = m_layer.bell * Fading(time, m_layer.bellDecay);
    if (m_layer.low.from > 0) m_low.Tune(m_layer.low.At(share) * own, 1.4f);
    if (m_layer.band.from > 0) m_band.Tune(m_layer.band.At(share) * own, m_layer.width);
    m_volume = m_shape.swell.At(held) * Trembling(m_layer.beat.At(held));
    if (!m_layer.mouth.empty()) Speak(held);
  }

  float Next() {
    float value = Raw();
    m_phase += m_step;
    m_phase -= std::floor(m_phase);
    m_bellPhase += m_step * m_layer.bellRatio;
    m_bellPhase -= std::floor(m_bellPhase);
    if (m_layer.band.from > 0) m_band.Next(value), value = m_band.band;
    if (m_layer.low.from > 0) m_low.Next(value), value = m_low.low;
    if (!m_layer.mouth.empty()) {
      for (Filter& tone : m_mouth) tone.Next(value);
      value = m_open * (1.6f * m_mouth[0].band + 1.1f * m_mouth[1].band + 0.6f * m_mouth[2].band);
    }
    return m_volume * value;
  }

 private:
  /// The volume at this moment. It is asked once for each block.
  float Trembling(float beat) {
    if (m_layer.tremble <= 0 && m_layer.rough <= 0) return 1;
    m_beat += beat * block / frequency;
    if (m_beat >= 1) m_beat -= std::floor(m_beat), m_lastChance = std::exchange(m_chance, (Noise(m_seed) + 1) / 2);
    float wave = (1 - std::cos(turn * m_beat)) / 2, chance = m_lastChance + (m_chance - m_lastChance) * m_beat;
    return (1 - m_layer.tremble * wave) * (1 - m_layer.rough * chance);
  }

  void Speak(float held) {
    const std::string& letters = m_layer.mouth;
    float place = held * float(letters.size() - 1);
    size_t letter = std::min(size_t(place), letters.size() - 1), next = std::min(letter + 1, letters.size() - 1);
    Vowel from = FindVowel(letters[letter]), to = FindVowel(letters[next]);
    float share = place - float(letter);
    m_open = from.open + (to.open - from.open) * share;
    for (size_t i = 0; i < m_mouth.size(); i++)
      m_mouth[i].Tune((from.hertz[i] + (to.hertz[i] - from.hertz[i]) * share) * m_layer.throat, 0.22f);
  }

  float Raw() {
    switch (m_layer.wave) {
      case Wave::Sine: return std::sin(turn * m_phase + (m_bell > 0 ? m_bell * std::sin(turn * m_bellPhase) : 0));
      case Wave::Triangle: return 1 - 4 * std::abs(m_phase - 0.5f);
      case Wave::Saw: return 0.6f * Saw(m_phase, m_step);
      case Wave::Square: return 0.5f * (Saw(m_phase, m_step) - Saw(std::fmod(m_phase + 0.5f, 1.f), m_step));
      case Wave::Noise: return Noise(m_seed);
      case Wave::Crackle:
        m_spark *= 0.985f;
        if (std::abs(Noise(m_seed)) < m_layer.rate / frequency) m_spark = 1.5f + Noise(m_seed);
        return m_spark * Noise(m_seed);
      default: return m_string.Next();
    }
  }
  const Layer& m_layer;
  const Shape& m_shape;
  float m_held, m_own, m_pitch;
  uint32_t m_seed;
  String m_string;
  Filter m_band, m_low;
  std::array<Filter, 3> m_mouth;
  float m_phase = 0, m_step = 0, m_bell = 0, m_bellPhase = 0;
  float m_volume = 1, m_open = 1, m_spark = 0;
  float m_beat = 0, m_chance = 0, m_lastChance = 0;
};

void Add(const Layer& layer, const Shape& shape, float pitch, float held, float volume, Samples& out) {
  Envelope envelope(layer, held);
  size_t count = size_t(envelope.Length() * frequency), late = size_t(layer.late * frequency);
  if (out.size() < late + count) out.Resize(late + count);
  for (int copy = 0; copy < layer.copies; copy++) {
    float side = layer.copies > 1 ? 2.f * float(copy) / float(layer.copies - 1) - 1 : 0;
    Generator generator(layer, shape, pitch, held, side * layer.detune, uint32_t(copy + 1) * 7919 + uint32_t(pitch));
    float pan = std::clamp(layer.pan + side * 0.7f, -1.f, 1.f);
    float each = volume * layer.volume / std::sqrt(float(layer.copies));
    float left = each * std::sqrt(1 - pan), right = each * std::sqrt(1 + pan);
    for (size_t i = 0; i < count; i++) {
      if (i % block == 0) generator.Tune(float(i) / frequency);
      float value = generator.Next() * envelope.At(float(i) / frequency);
      out.left[late + i] += left * value;
      out.right[late + i] += right * value;
    }
  }
}
}  // namespace

float Glide::At(float share) const {
  if (between.empty()) return from * std::pow(to / from, share);
  float place = share * float(between.size() + 1);
  size_t step = std::min(size_t(place), between.size());
  float start = step == 0 ? from : between[step - 1], end = step == between.size() ? to : between[step];
  return start * std::pow(end / start, place - float(step));
}

std::string FromText(std::string_view text, Glide& out) {
  std::vector<float> values;
  for (size_t dots = 0; dots != text.npos;) {
    dots = text.find("..");
    std::string mistake = FromText(text.substr(0, dots), values.emplace_back());
    if (!mistake.empty()) return mistake;
    if (values.back() <= 0) return "must be above 0";
    if (dots != text.npos) text.remove_prefix(dots + 2);
  }
  out.from = values.front();
  out.to = values.back();
  out.between.clear();
  if (values.size() > 2) out.between.assign(values.begin() + 1, values.end() - 1);
  return {};
}

Samples Play(const Voice& voice, float pitch, float held, const Shape& shape) {
  Samples samples;
  for (const Layer& layer : voice.layers) Add(layer, shape, pitch, held, voice.volume, samples);
  return samples;
}
