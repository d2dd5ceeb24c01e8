// hear FILE…: says of sounds what can be measured, a line each. What the columns should be stands in docs/sounds.md.
#include <filesystem>
#include <iostream>
#include <sndfile.h>

#include "engine/base/Format.h"
#include "tools/sounds/Hearing.h"

namespace {
Samples Read(const char* name) {
  SF_INFO info{};
  SNDFILE* file = sf_open(name, SFM_READ, &info);
  if (!file || info.channels != 2 || info.samplerate != frequency)
    throw std::runtime_error(std::string(name) + " is no sound of two channels at 48,000 Hz");
  std::vector<float> both(size_t(info.frames) * 2);
  sf_readf_float(file, both.data(), info.frames);
  sf_close(file);
  Samples samples(both.size() / 2);
  for (size_t i = 0; i < samples.size(); i++) samples.left[i] = both[2 * i], samples.right[i] = both[2 * i + 1];
  return samples;
}
}  // namespace

int main(int argc, char** argv) try {
  std::cout << "seconds  LUFS  phone  peak  answer ms  shrill %\n";
  for (int i = 1; i < argc; i++) {
    Hearing heard = Hear(Read(argv[i]));
    std::printf("%7.2f %5.1f %6.1f %5.1f %10.0f %9.0f  %s\n", heard.seconds, heard.loudness, heard.onPhone, heard.peak,
                heard.answer, 100 * heard.shrill, std::filesystem::path(argv[i]).stem().c_str());
  }
} catch (const std::exception& failure) {
  std::cerr << failure.what() << "\n";
  return 1;
}
