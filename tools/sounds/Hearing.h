#pragma once
#include "tools/sounds/Voice.h"

/// What can be measured of a sound.
struct Hearing {
  float seconds = 0;
  float loudness = 0;  // LUFS of the loudest 0.4 s
  float onPhone = 0;   // dB that it loses on a phone's loudspeaker
  float peak = 0;      // dB; above −1 it would be distorted
  float answer = 0;    // milliseconds until it is within 20 dB of its loudest moment
  float shrill = 0;    // the share of its energy above 5,000 hertz
};
Hearing Hear(const Samples& samples);

/// The sound as a phone plays it: there is hardly anything below 500 hertz.
Samples OnAPhone(const Samples& samples);
