#include "engine/net/NetState.h"

namespace {
template <class F> void EachVariable(NetObject& object, uint64_t variables, F&& visit) {
  const std::vector<NetVariable>& all = object.netClass().variables;
  for (size_t i = 0; i < all.size(); i++)
    if (variables >> i & 1) visit(all[i], uint64_t(1) << i);
}

uint64_t Store(NetObject& object, uint64_t variables, ByteReader& reader) {
  ByteReader checking = reader;
  EachVariable(object, variables, [&](const NetVariable& variable, uint64_t) { variable.read(object, checking, false); });
  uint64_t others = 0;
  EachVariable(object, variables, [&](const NetVariable& variable, uint64_t bit) {
    if (variable.read(object, reader, true)) others |= bit;
  });
  return others;
}
}  // namespace

void WriteFullState(NetObject& object, ByteWriter& writer) {
  EachVariable(object, ~0ull, [&](const NetVariable& variable, uint64_t) { variable.write(object, writer); });
}

uint64_t ReadFullState(NetObject& object, ByteReader& reader) { return Store(object, ~0ull, reader); }

uint64_t TakeDirty(NetObject& object) {
  uint64_t dirty = 0;
  EachVariable(object, ~0ull, [&](const NetVariable& variable, uint64_t bit) {
    if (std::exchange(variable.state(object).dirty, false)) dirty |= bit;
  });
  return dirty;
}

void WriteChanges(NetObject& object, uint64_t variables, ByteWriter& writer) {
  writer.Write(variables);
  EachVariable(object, variables, [&](const NetVariable& variable, uint64_t) { variable.write(object, writer); });
}

uint64_t ReadChanges(NetObject& object, ByteReader& reader) { return Store(object, reader.Read<uint64_t>(), reader); }

void RaiseChanged(NetObject& object, uint64_t variables) {
  Ref<NetObject> alive(&object);
  EachVariable(object, variables, [&](const NetVariable& variable, uint64_t) {
    if (alive) variable.state(object).changed();
  });
}
