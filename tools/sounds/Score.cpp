#include "tools/sounds/Score.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>

#include "engine/base/Text.h"

namespace {
/// Removes a note's letter and its sharps from the text. Gives the half tones above c.
int TakeLetter(std::string_view& text) {
  static const std::map<char, int> letters = {{'c', 0}, {'d', 2}, {'e', 4}, {'f', 5}, {'g', 7}, {'a', 9}, {'b', 11}};
  auto letter = text.empty() ? letters.end() : letters.find(char(text[0] | 32));
  if (letter == letters.end()) throw std::runtime_error("no note: " + std::string(text));
  int tone = letter->second;
  text.remove_prefix(1);
  for (; text.starts_with('#'); text.remove_prefix(1)) tone++;
  return tone;
}

std::vector<int> ReadChord(std::string_view text) {
  static const std::map<std::string_view, std::vector<int>> kinds = {
      {"", {0, 4, 7}},     {"m", {0, 3, 7}},    {"7", {0, 4, 7, 10}}, {"maj7", {0, 4, 7, 11}}, {"m7", {0, 3, 7, 10}},
      {"sus4", {0, 5, 7}}, {"sus2", {0, 2, 7}}, {"6", {0, 4, 7, 9}},  {"add9", {0, 4, 7, 14}}, {"dim", {0, 3, 6}}};
  std::string_view kind = text;
  int root = TakeLetter(kind);
  auto found = kinds.find(kind);
  if (found == kinds.end()) throw std::runtime_error("no chord: " + std::string(text));
  std::vector<int> tones = found->second;
  for (int& tone : tones) tone += root;
  return tones;
}

std::vector<std::string_view> Words(std::string_view text) {
  std::vector<std::string_view> words = Split(text, ' ');
  std::erase(words, "");
  return words;
}

/// Gives the half tones above c0 of "c#5", or of "4", the chord's fourth note. After its last, the first follows an octave
/// higher.
int ReadTone(std::string_view text, const std::vector<int>& chord, int octave) {
  if (text[0] >= '1' && text[0] <= '9') {
    if (chord.empty()) throw std::runtime_error("no chord for " + std::string(text));
    int number = text[0] - '1', size = int(chord.size());
    return chord[size_t(number % size)] + 12 * (octave + number / size);
  }
  int tone = TakeLetter(text);
  if (text.size() != 1 || text[0] < '0' || text[0] > '9') throw std::runtime_error("a note needs its octave, as c4");
  return tone + 12 * (text[0] - '0');
}
}  // namespace

float Piece::TimeOf(float beat) const {
  float whole = std::floor(beat), part = beat - whole;
  return (whole + (part < 0.5f ? 2 * part * swing : swing + (2 * part - 1) * (1 - swing))) * Beat();
}

std::vector<Note> ReadNotes(const Piece& piece, const Track& track) {
  std::vector<std::string_view> words = Words(track.notes), chords = Words(piece.chords);
  float first = track.at, last = piece.bars > 0 ? float(piece.bars * 4) : track.at + track.step * float(words.size());
  if (track.bars.from > 0) first += 4 * (track.bars.from - 1), last = 4 * track.bars.to;

  std::vector<Note> notes;
  size_t sounding = 0;  // how many of the last notes a "-" makes longer
  for (size_t i = 0; !words.empty(); i++) {
    float beat = first + track.step * float(i);
    if (beat >= last - 0.001f) break;
    std::string_view word = words[i % words.size()];
    if (word == "-") {
      for (size_t n = notes.size() - sounding; n < notes.size(); n++) notes[n].held += track.step * piece.Beat();
      continue;
    }
    sounding = 0;
    if (word == ".") continue;
    float volume = track.volume * (0.94f + 0.06f * std::sin(float(i) * 12.9898f));     // a player's strokes are never the same
    float late = piece.bars > 0 ? 0.004f + 0.004f * std::sin(float(i) * 78.233f) : 0;  // as players aren't exactly in time
    if (word.ends_with('!')) volume *= 1.4f, word.remove_suffix(1);
    if (word.ends_with('?')) volume *= 0.5f, word.remove_suffix(1);
    std::vector<int> chord = chords.empty() ? std::vector<int>() : ReadChord(chords[size_t(beat / 4 + 0.001f) % chords.size()]);
    for (std::string_view tone : Split(word, '+')) {
      float pitch = 440 * std::exp2(float(ReadTone(tone, chord, track.octave) - 57) / 12);
      notes.push_back({piece.TimeOf(beat) + late, track.step * piece.Beat(), pitch, volume});
      sounding++;
    }
  }
  return notes;
}
