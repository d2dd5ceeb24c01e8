/*
 * Evaluates keyed values at a time and reads them from text. At searches the keys by halves, so
 * their times must rise; ReadKeys refuses text that breaks this, but keys filled in directly need
 * the same order.
 */
#include "engine/base/Curve.h"

#include <algorithm>

#include "engine/base/FromText.h"

template <class T> T Keyed<T>::At(float time) const {
  if (keys.empty()) return T();
  // Finds the first key later than `time`. With keys at 0 and 0.5, time 0.25 lies halfway; a time
  // exactly on a key starts from that key. The divisor below is therefore above zero.
  auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
  if (next == keys.begin()) return next->value;
  const Key& last = *std::prev(next);
  if (next == keys.end()) return last.value;
  float way = Eased(next->ease, (time - last.time) / (next->time - last.time));
  if constexpr (std::is_same_v<T, float>)
    return last.value + (next->value - last.value) * way;  // `way` may be above 1
  else
    return Lerp(last.value, next->value, way);
}
template struct Keyed<float>;
template struct Keyed<Colour>;

namespace {
template <class T> std::string ReadKeys(std::string_view text, Keyed<T>& out) {
  Keyed<T> read;
  size_t shaped = 0;  // the number of keys that have got their ease
  for (std::string_view word : Split(text, ' ')) {
    if (word.empty()) continue;
    size_t equals = word.find('=');
    std::string_view name = word.substr(0, equals), value = equals == word.npos ? "" : word.substr(equals + 1);
    std::string mistake;
    if (name == "ease") {
      Ease ease{};
      mistake = FromText(value, ease);
      // An ease goes to the keys since the previous ease: in "0=0 0.5=1 ease=outQuad 1=0" it
      // shapes the first two.
      for (; shaped < read.keys.size(); shaped++) read.keys[shaped].ease = ease;
    } else {
      typename Keyed<T>::Key key{};
      mistake = FromText(name, key.time);
      if (mistake.empty()) mistake = FromText(value, key.value);
      if (mistake.empty() && !read.keys.empty() && key.time <= read.Length())
        mistake = "each time must be later than the one before";
      read.keys.push_back(key);
    }
    if (!mistake.empty()) return std::string(word) + ": " + mistake;
  }
  // Replaced only after the whole text was read, so a mistake leaves `out` as it was.
  out = std::move(read);
  return {};
}
}  // namespace

std::string FromText(std::string_view text, Curve& out) { return ReadKeys(text, out); }
std::string FromText(std::string_view text, Gradient& out) { return ReadKeys(text, out); }
