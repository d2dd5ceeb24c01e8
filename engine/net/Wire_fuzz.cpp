// Reads a record with all kinds of fields from random bytes. If this works, it must be the same when it is written and read
// again.
#include "engine/net/Wire.h"

namespace {
enum class Kind { None, Some = 7 };
ENUM(Kind, None, Some)
struct Inner {
  std::optional<std::string> text;
  std::optional<Bytes> bytes;
  DESCRIBE(Inner, Nothing, FIELDS(text, bytes))
};
struct Record {
  uint16_t level = 1;
  Kind kind = Kind::None;
  bool yes = false;
  std::string text;
  std::optional<Inner> inner;
  std::vector<Inner> list;
  std::array<double, 2> pair{};
  Vec3 place{0, 0, 0};
  DESCRIBE(Record, Nothing, RANGED(level, 1, 30) FIELDS(kind, yes, text, inner, list, pair, place))
};
Bytes Written(const Record& record) {
  ByteWriter writer;
  writer.Write(record);
  return writer.Take();
}
}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  ByteReader reader({data, size});
  try {
    Bytes written = Written(reader.Read<Record>());
    if (Written(ByteReader(written).Read<Record>()) != written) std::abort();
  } catch (const WireFailure&) {
    // most random bytes are refused
  }
  return 0;
}
