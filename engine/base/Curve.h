#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ease.h"
#include "engine/base/Math.h"

/// A value that changes with time: its keys name some values, and it is blended between them. Before the first and after the last
/// key it stays the same. As text: 0=0 0.5=1 ease=outQuad 1=0 ease=inQuad   (an ease shapes the way to the key that is written
/// before it)
template <class T> struct Keyed {
  struct Key {
    float time;
    T value;
    Ease ease = Ease::Linear;  // on the way to this key
    bool operator==(const Key&) const = default;
  };
  std::vector<Key> keys;  // the earliest first

  /// Without keys it gives T().
  T At(float time) const;
  float Length() const { return keys.empty() ? 0 : keys.back().time; }
  bool operator==(const Keyed&) const = default;
};

using Curve = Keyed<float>;
using Gradient = Keyed<Colour>;
extern template struct Keyed<float>;
extern template struct Keyed<Colour>;

std::string FromText(std::string_view text, Curve& out);
std::string FromText(std::string_view text, Gradient& out);
