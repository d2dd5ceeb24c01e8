#include "engine/render/SpareTargets.h"

#include <algorithm>
#include <vector>

namespace {
constexpr size_t most = 4;
struct Spare {
  SpareTargets::Form form;
  GpuName memory;
};
std::vector<Spare>& Spares() {
  static std::vector<Spare>& spares = *new std::vector<Spare>;  // never destroyed, as static textures may end later
  return spares;
}
}  // namespace

GpuName SpareTargets::Take(const Form& form) {
  auto found = std::ranges::find_if(Spares(), [&](const Spare& spare) { return spare.form == form && spare.memory; });
  if (found == Spares().end()) return {};
  GpuName memory = std::move(found->memory);
  Spares().erase(found);
  return memory;
}

void SpareTargets::Give(const Form& form, GpuName memory) {
  if (!memory) return;
  Spares().push_back({form, std::move(memory)});
  if (Spares().size() > most) Spares().erase(Spares().begin());
}
