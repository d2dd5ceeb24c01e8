#pragma once
#include "tools/sounds/Voice.h"

/// What can be said of a sound without hearing it.
struct Hearing {
  float seconds = 0;
  float loudness = 0;  // LUFS of the loudest 0.4 s
  float onPhone = 0;   // how much of that a phone's loudspeaker loses, in dB
  float peak = 0;      // dB; above −1 it is bent
  float answer = 0;    // milliseconds until it is at its loudest, less 20 dB
  float shrill = 0;    // share of its energy above 5,000 hertz
};
Hearing Hear(const Samples& samples);

/// As a phone's loudspeaker gives it: hardly anything below 500 hertz.
Samples OnAPhone(const Samples& samples);
