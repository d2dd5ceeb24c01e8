// main() of all benchmark programs.
#include <benchmark/benchmark.h>

#include "engine/base/Log.h"
#include "engine/base/Threads.h"

int main(int argc, char** argv) {
  OnMainThread();
  LogToTerminal(false);
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
  return 0;
}
