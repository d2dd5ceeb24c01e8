// Reads texts and bytes from outside. The first character chooses the reader. What it has read must be the same when it is
// written and read again.
#include <cstdint>
#include <cstdlib>
#include <map>

#include "engine/base/Codec.h"
#include "engine/base/Csv.h"
#include "engine/base/Curve.h"
#include "engine/base/Dates.h"
#include "engine/base/Json.h"

namespace {
enum class Kind { Small, Big = 7 };
ENUM(Kind, Small, Big)

struct Entry {
  int id = 0;
  uint8_t small = 0;
  float share = 0;
  std::string text;
  Kind kind = Kind::Small;
  DESCRIBE(Entry, Nothing, FIELDS(id, small, share, text, kind))
};
struct Tree : Entry {
  std::optional<bool> flag;
  std::vector<std::shared_ptr<Tree>> children;
  std::map<int, Entry> entries;
  DateTime at;
  TimeSpan span;
  DESCRIBE(Tree, Entry, FIELDS(flag, children, entries, at, span))
};

void Expect(bool held) {
  if (!held) std::abort();
}

void TryJson(std::string_view text) {
  ParsedJson parsed = ParseJson(text);
  if (!parsed) return;
  std::string written = parsed.json.Text();
  ParsedJson again = ParseJson(written);
  Expect(again && again.json.Text() == written);
  Tree tree, copy;
  (void)ReadJson(parsed.json, tree);
  Json stored = WriteJson(tree);
  Expect(ReadJson(stored, copy).Empty() && WriteJson(copy) == stored);
}

void TryCsv(std::string_view text) {
  std::vector<Entry> entries;
  (void)ReadCsv(text, entries);
}

void TryDates(std::string_view text) {
  if (auto date = DateTime::Parse(text)) Expect(DateTime::Parse(date->Text()) == date);
  if (auto span = TimeSpan::Parse(text)) Expect(TimeSpan::Parse(span->Text()) == span);
}

void TryCodecs(std::string_view text) {
  std::optional<std::string> bytes = FromBase64(text);
  if (bytes) Expect(FromBase64(ToBase64(*bytes)) == bytes);
  std::optional<std::string> plain = Gunzip(bytes ? *bytes : text, 1 << 20);
  if (plain) Expect(Gunzip(Gzip(*plain), plain->size()) == plain);
}

void TryTexts(std::string_view text) {
  FormatText(text, 1, -2.5f, "three");
  std::string clean = FromUtf16(ToUtf16(text));
  Expect(FromUtf16(ToUtf16(clean)) == clean && FromUtf32(ToUtf32(clean)) == clean && Utf16Length(clean) == ToUtf16(clean).size());
  Curve curve;
  if (FromText(text, curve).empty()) curve.At(0.5f);
}
}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  if (size == 0) return 0;
  std::string_view text(reinterpret_cast<const char*>(data) + 1, size - 1);
  switch (data[0]) {
    case 'j': TryJson(text); break;
    case 'c': TryCsv(text); break;
    case 'd': TryDates(text); break;
    case 'z': TryCodecs(text); break;
    default: TryTexts(text);
  }
  return 0;
}
