#pragma once
#include <string>
#include <vector>

#include "tools/sounds/Voice.h"

/// What one voice plays in a piece, as its line says.
struct Track {
  std::string voice;
  std::string notes = "c4";  // "c4 e4+g4 - . 1 3 5": names, notes of the present chord, longer, silence
  float step = 1;            // how long one of them is, in beats
  float at = 0;              // when it begins
  Glide bars = {};           // only from this bar to that one; the notes are repeated as long as there is time
  int octave = 4;            // of the chords' lowest notes
  float volume = 1;
  float pan = 0;
  Glide slide = 1;  // where the pitch goes while a note is held: "1..1.5" is a fifth up
  Glide swell = 1;  // and its volume
  DESCRIBE(Track, Nothing, FIELDS(notes, step, at, bars, octave, volume, pan, slide, swell))
};

struct Piece {
  std::string name;
  float tempo = 60;         // beats a minute
  int bars = 0;             // of four beats; 0: until the last note has faded
  std::string chords = {};  // "C Am F G7", one a bar
  float swing = 0.5f;       // the share of a beat that its first half takes
  bool loop = false;
  std::string into = {};  // the loop that follows this one without a seam, as loud as it
  float room = 0.6f;      // seconds until its echo is gone
  float level = -20;      // how loud its loudest tenth of a second is, in dB
  std::vector<Track> tracks = {};
  std::vector<Voice> own = {};  // for tracks that are a single layer
  DESCRIBE(Piece, Nothing, FIELDS(tempo, bars, chords, swing, loop, into, room, level))

  float Beat() const { return 60 / tempo; }
  /// When a beat comes, in seconds; halves of beats swing.
  float TimeOf(float beat) const;
  /// Of the piece without what rings on; 0 if nothing says so.
  size_t Length() const { return size_t(float(bars * 4) * Beat() * frequency); }
};

struct Note {
  float time;  // in seconds
  float held;
  float pitch;
  float volume;
};

/// Throws for a note that nobody can read.
std::vector<Note> ReadNotes(const Piece& piece, const Track& track);
