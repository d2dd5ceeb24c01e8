#pragma once
// Counts how often a benchmark allocates memory. Only its one source file may include this, as it replaces the program's `new`.
#include <cstdlib>
#include <new>

static size_t allocations = 0;
[[gnu::noinline]] void* operator new(size_t size) {
  allocations++;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept { std::free(memory); }
