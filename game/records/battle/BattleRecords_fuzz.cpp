// Reads made-up bytes as each of the records that a game server sends. What can be read must be written as the same bytes again.
#include <cstdlib>

#include "game/records/battle/MonsterTeamInBattle.h"
#include "game/records/trainer/TrainerLook.h"

namespace {
template <class T> Bytes Written(const T& record) {
  ByteWriter writer;
  writer.Write(record);
  return writer.Take();
}

template <class T> void Try(std::span<const uint8_t> bytes) try {
  Bytes written = Written(ByteReader(bytes).Read<T>());
  if (Written(ByteReader(written).Read<T>()) != written) std::abort();
} catch (const WireFailure&) {  // is expected, as most bytes aren't a record
}
}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  Try<MonsterTeamInBattle>({data, size});
  Try<MonsterMovementParams>({data, size});
  Try<Skin>({data, size});
  Try<Outfit>({data, size});
  return 0;
}
