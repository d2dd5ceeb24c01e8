#pragma once
#include <string>
#include <vector>

#include "tools/sounds/Voice.h"

/// What one voice plays in a piece.
struct Track {
  std::string voice;
  std::string notes = "c4";  // "c4 e4+g4 - . 1 3 5": names, longer, silence, and notes of the present chord
  float step = 1;            // the length of one of them, in beats
  float at = 0;              // the beat at which it begins
  Glide bars = {};           // from the first of these bars to the second; the notes are repeated as long as there is time
  int octave = 4;            // of the lowest notes of chords
  float volume = 1;
  float pan = 0;
  Glide slide = 1;  // how the pitch changes during a note: "1..1.5" goes up by a fifth
  Glide swell = 1;  // how the volume changes during a note
  DESCRIBE(Track, Nothing, FIELDS(notes, step, at, bars, octave, volume, pan, slide, swell))
};

struct Piece {
  std::string name;
  float tempo = 60;         // beats a minute
  int bars = 0;             // bars of four beats; with 0 it lasts until the last note has faded
  std::string chords = {};  // "C Am F G7": one for each bar
  float swing = 0.5f;       // which share of a beat its first half takes
  bool loop = false;
  std::string into = {};  // the loop that follows this piece without a gap, and is equally loud
  float room = 0.6f;      // seconds that its echo lasts
  float level = -20;      // the volume of its loudest tenth of a second, in dB
  std::vector<Track> tracks = {};
  std::vector<Voice> own = {};  // the voices of tracks that have a single layer
  DESCRIBE(Piece, Nothing, FIELDS(tempo, bars, chords, swing, loop, into, room, level))

  float Beat() const { return 60 / tempo; }
  /// The time of a beat, in seconds. With `swing`, the middle of a beat moves.
  float TimeOf(float beat) const;
  /// How many samples the piece has without its echo. 0 if it has no fixed length.
  size_t Length() const { return size_t(float(bars * 4) * Beat() * frequency); }
};

struct Note {
  float time;  // in seconds
  float held;
  float pitch;
  float volume;
};

/// Throws if a note can't be read.
std::vector<Note> ReadNotes(const Piece& piece, const Track& track);
