#include "tools/sounds/Hearing.h"

#include <algorithm>
#include <cmath>

namespace {
/// A filter that also uses the last two samples: y = b0 x + b1 x' + b2 x'' − a1 y' − a2 y''.
struct Biquad {
  double b0, b1, b2, a1, a2;
  double x1 = 0, x2 = 0, y1 = 0, y2 = 0;
  double Next(double x) {
    double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
    x2 = x1, x1 = x, y2 = y1, y1 = y;
    return y;
  }
};

/// Makes lower frequencies quieter, by 12 dB for each octave.
Biquad Above(double hertz) {
  double w = 2 * M_PI * hertz / frequency, alpha = std::sin(w) / std::sqrt(2), c = std::cos(w), a0 = 1 + alpha;
  return {(1 + c) / 2 / a0, -(1 + c) / a0, (1 + c) / 2 / a0, -2 * c / a0, (1 - alpha) / a0};
}

Samples Through(const Biquad& filter, const Samples& samples) {
  Samples out(samples.size());
  for (auto [from, to] : {std::pair{&samples.left, &out.left}, {&samples.right, &out.right}})
    std::ranges::transform(*from, to->begin(), [one = filter](float sample) mutable { return float(one.Next(sample)); });
  return out;
}

/// Makes each frequency as loud as the ear finds it, as ITU-R BS.1770 says.
Samples Weighed(const Samples& samples) {
  constexpr Biquad head{1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585};
  constexpr Biquad low{1, -2, 1, -1.99004745483398, 0.99007225036621};
  return Through(low, Through(head, samples));
}

/// The mean power of both sides in the loudest `window` samples. A shorter sound counts as if silence followed.
double LoudestPower(const Samples& samples, size_t window) {
  double sum = 0, loudest = 1e-12;
  auto power = [&](size_t i) { return double(samples.left[i]) * samples.left[i] + double(samples.right[i]) * samples.right[i]; };
  for (size_t i = 0; i < samples.size(); i++) {
    sum += power(i) - (i >= window ? power(i - window) : 0);
    loudest = std::max(loudest, sum);
  }
  return loudest / double(window);
}
float Decibels(double power) { return float(10 * std::log10(power)); }
}  // namespace

Samples OnAPhone(const Samples& samples) { return Through(Above(500), samples); }

Hearing Hear(const Samples& samples) {
  constexpr size_t moment = frequency * 4 / 10, blink = frequency / 200;
  Samples weighed = Weighed(samples);
  Hearing heard;
  heard.seconds = float(samples.size()) / frequency;
  heard.loudness = Decibels(LoudestPower(weighed, moment)) - 0.691f;
  heard.onPhone = Decibels(LoudestPower(OnAPhone(weighed), moment)) - 0.691f - heard.loudness;
  heard.shrill = float(LoudestPower(Through(Above(5000), weighed), samples.size()) / LoudestPower(weighed, samples.size()));
  float peak = 1e-6f;
  for (auto* side : {&samples.left, &samples.right})
    for (float sample : *side) peak = std::max(peak, std::abs(sample));
  heard.peak = 20 * std::log10(peak);
  double enough = LoudestPower(samples, blink) / 100, sum = 0;
  for (size_t i = 0; i < samples.size() && sum / blink < enough; i++, heard.answer = 1000 * float(i) / frequency) {
    sum += double(samples.left[i]) * samples.left[i] + double(samples.right[i]) * samples.right[i];
    if (i >= blink)
      sum -=
          double(samples.left[i - blink]) * samples.left[i - blink] + double(samples.right[i - blink]) * samples.right[i - blink];
  }
  return heard;
}
