// Part of all Name_fuzz programs. It prepares the engine. If the fuzzer has no main() of its own, this one reads the seeds.
#include <cstdint>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>

#include "engine/base/Log.h"
#include "engine/base/Threads.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size);
extern "C" int LLVMFuzzerInitialize(int*, char***) {
  OnMainThread();
  LogToTerminal(false);
  return 0;
}

#ifndef FUZZ
int main(int argc, char** argv) {
  if (argc != 2) return 2;
  LLVMFuzzerInitialize(&argc, &argv);
  int seeds = 0;
  for (auto& seed : std::filesystem::directory_iterator(argv[1])) {
    std::ifstream file(seed.path(), std::ios::binary);
    std::string bytes(std::istreambuf_iterator<char>(file), {});
    std::printf("%s\n", seed.path().c_str());
    std::fflush(stdout);  // so that the last line names the seed that crashes
    LLVMFuzzerTestOneInput(reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size());
    seeds++;
  }
  return seeds > 0 ? 0 : 1;
}
#endif
