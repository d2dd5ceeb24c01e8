#include "tools/sounds/Studio.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <stdexcept>
#include <tuple>

namespace {
/// Adds one sound to another. In a loop, whatever is longer than the loop goes on at its start.
void Mix(const Samples& sound, size_t at, float volume, float pan, bool loop, Samples& out) {
  float left = volume * std::sqrt(1 - pan), right = volume * std::sqrt(1 + pan);
  for (size_t i = 0; i < sound.size(); i++) {
    size_t place = at + i;
    if (place >= out.size()) {
      if (!loop) return;
      place %= out.size();
    }
    out.left[place] += left * sound.left[i];
    out.right[place] += right * sound.right[i];
  }
}

/// Makes the echo of a room with eight delays that feed each other. Each round is a little duller.
class Room {
 public:
  explicit Room(float seconds) {
    constexpr std::array<size_t, 8> lengths = {1103, 1237, 1427, 1613, 1823, 2039, 2311, 2593};
    for (size_t i = 0; i < 8; i++) {
      m_lines[i].resize(lengths[i]);
      m_kept[i] = std::pow(10.f, -3 * float(lengths[i]) / frequency / seconds);
    }
  }
  std::pair<float, float> Next(float left, float right) {
    std::array<float, 8> heard;
    float sum = 0;
    for (size_t i = 0; i < 8; i++) {
      float now = m_lines[i][m_place % m_lines[i].size()];
      m_dull[i] += 0.55f * (now - m_dull[i]);
      heard[i] = m_dull[i];
      sum += heard[i];
    }
    for (size_t i = 0; i < 8; i++)
      m_lines[i][m_place % m_lines[i].size()] = (i % 2 ? right : left) + m_kept[i] * (heard[i] - sum / 4);
    m_place++;
    return {0.6f * (heard[0] - heard[2] + heard[4] - heard[6]), 0.6f * (heard[1] - heard[3] + heard[5] - heard[7])};
  }

 private:
  std::array<std::vector<float>, 8> m_lines;
  std::array<float, 8> m_dull{}, m_kept{};
  size_t m_place = 0;
};

void AddRoom(const Samples& sent, float seconds, bool loop, Samples& out) {
  Room room(seconds);
  if (loop)  // a loop also has the echo of its own end
    for (size_t i = 0; i < sent.size(); i++) room.Next(sent.left[i], sent.right[i]);
  for (size_t i = 0; i < sent.size(); i++) {
    auto [left, right] = room.Next(sent.left[i], sent.right[i]);
    out.left[i] += left;
    out.right[i] += right;
  }
}

/// Makes what is too loud for the file softly quieter, instead of cutting it off.
void Scale(Samples& samples, float gain) {
  for (auto* side : {&samples.left, &samples.right})
    for (float& sample : *side) {
      sample *= gain;
      float size = std::abs(sample);
      if (size > 0.7f) sample = std::copysign(0.7f + 0.28f * std::tanh((size - 0.7f) / 0.28f), sample);
    }
}

/// Cuts off the end that is too quiet to be heard, with a short fade.
void Trim(Samples& samples) {
  size_t end = samples.size();
  while (end > 0 && std::abs(samples.left[end - 1]) + std::abs(samples.right[end - 1]) < 0.0006f) end--;
  samples.Resize(end);
  size_t fade = std::min<size_t>(end, 480);
  for (size_t i = 0; i < fade; i++) {
    samples.left[end - 1 - i] *= float(i) / float(fade);
    samples.right[end - 1 - i] *= float(i) / float(fade);
  }
}

/// Lets an intro end exactly as its loop does, so that the loop's beginning fits both.
void LeadInto(const Samples& loop, Samples& intro) {
  size_t fade = std::min({intro.size(), loop.size(), size_t(frequency / 20)});
  for (size_t i = 1; i <= fade; i++) {
    float share = 1 - float(i - 1) / float(fade);
    intro.left[intro.size() - i] += (loop.left[loop.size() - i] - intro.left[intro.size() - i]) * share;
    intro.right[intro.size() - i] += (loop.right[loop.size() - i] - intro.right[intro.size() - i]) * share;
  }
}
}  // namespace

float Loudness(const Samples& samples) {
  constexpr size_t window = frequency / 10;
  float below[2] = {0, 0}, loudest = 1e-9f;
  double sum = 0;
  std::vector<float> power(samples.size());
  for (size_t i = 0; i < samples.size(); i++) {
    float sides[2] = {samples.left[i], samples.right[i]};
    for (int side : {0, 1}) {
      below[side] += 0.03f * (sides[side] - below[side]);  // follows only frequencies below about 230 hertz
      power[i] += std::pow(sides[side] - 0.7f * below[side], 2.f) / 2;
    }
    sum += power[i] - (i >= window ? power[i - window] : 0);
    loudest = std::max(loudest, float(sum / window));
  }
  return 10 * std::log10(loudest);
}

const Voice& Studio::Find(const Piece& piece, const std::string& name) const {
  for (auto* voices : {&piece.own, &m_voices})
    for (const Voice& voice : *voices)
      if (voice.name == name) return voice;
  throw std::runtime_error("no voice " + name);
}

Samples Studio::Make(const Piece& piece, const Samples* loop) {
  size_t length = piece.Length();
  Samples dry(length), sent(length);
  std::map<std::tuple<const Voice*, const Track*, float, float>, Samples> played;  // notes that are the same are only made once
  for (const Track& track : piece.tracks) {
    const Voice& voice = Find(piece, track.voice);
    Shape shape{track.slide, track.swell};
    const Track* own = shape == Shape() ? nullptr : &track;
    for (const Note& note : ReadNotes(piece, track)) {
      Samples& sound = played[{&voice, own, note.pitch, note.held}];
      if (sound.size() == 0) sound = Play(voice, note.pitch, note.held, shape);
      size_t at = size_t(note.time * frequency);
      if (length == 0 && at + sound.size() > dry.size()) dry.Resize(at + sound.size()), sent.Resize(dry.size());
      Mix(sound, at, note.volume, track.pan, piece.loop, dry);
      Mix(sound, at, note.volume * voice.room, track.pan, piece.loop, sent);
    }
  }
  if (length == 0) dry.Resize(dry.size() + size_t(1.5f * piece.room * frequency)), sent.Resize(dry.size());  // its echo
  AddRoom(sent, piece.room, piece.loop, dry);
  bool follows = loop && m_gains.contains(piece.into);
  if (Loudness(dry) < -80) throw std::runtime_error("nothing is to be heard");
  float gain = follows ? m_gains[piece.into] : std::pow(10.f, (piece.level - Loudness(dry)) / 20);
  m_gains[piece.name] = gain;
  Scale(dry, gain);
  if (length == 0) Trim(dry);
  if (follows) LeadInto(*loop, dry);
  return dry;
}
