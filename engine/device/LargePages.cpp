#include "engine/device/LargePages.h"

#include <cstdlib>
#include <filesystem>
#include <unistd.h>

void UseLargePages(char** arguments) {
#ifdef __GLIBC__
  constexpr const char* choices = "GLIBC_TUNABLES";
  if (getenv(choices)) return;  // it has begun anew, or somebody chose for it
  std::error_code error;
  std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe", error);
  if (error) return;
  setenv(choices, "glibc.malloc.hugetlb=1", 1);
  execv(program.c_str(), arguments);  // returns only if it fails: then all goes on as it is
#endif
}
