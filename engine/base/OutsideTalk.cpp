#include "engine/base/OutsideTalk.h"

#include <mutex>

namespace {
struct FirstPartner {
  std::mutex lock;
  std::string name;
};
FirstPartner& TheFirstPartner() {
  static FirstPartner& partner = *new FirstPartner;
  return partner;
}
}  // namespace

void NoteOutsideTalk(std::string partner) {
  std::lock_guard guard(TheFirstPartner().lock);
  if (TheFirstPartner().name.empty()) TheFirstPartner().name = std::move(partner);
}

std::string OutsideTalk() {
  std::lock_guard guard(TheFirstPartner().lock);
  return TheFirstPartner().name;
}
