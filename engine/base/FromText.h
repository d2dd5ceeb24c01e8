#pragma once
// Reads the plain values in templates and styles. Each FromText gives what is wrong with the text, or an empty text. To let
// templates hold another type, write a FromText for it beside the type.
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/Describe.h"
#include "engine/base/Math.h"
#include "engine/base/Number.h"
#include "engine/base/Text.h"

inline std::string FromText(std::string_view text, std::string& out) {
  out = text;
  return {};
}
/// yes or no
std::string FromText(std::string_view text, bool& out);
std::string FromText(std::string_view text, double& out);
std::string FromText(std::string_view text, float& out);
/// 1,2
std::string FromText(std::string_view text, Vec2& out);
/// 1,2,3
std::string FromText(std::string_view text, Vec3& out);
std::string FromText(std::string_view text, Vec4& out);
/// #rgb, #rgba, #rrggbb, #rrggbbaa or a name
std::string FromText(std::string_view text, Colour& out);

/// 24..40
std::string FromText(std::string_view text, Range& out);
/// Degrees about x, y and z, or about z alone
std::string FromText(std::string_view text, Quat& out);

template <class T>
requires(std::is_integral_v<T> && !std::is_same_v<T, bool>) std::string FromText(std::string_view text, T& out) {
  std::optional<T> number = ParseNumber<T>(text);
  if (number) out = *number;
  return number ? "" : "expected a whole number, not " + std::string(text);
}

/// By name, ignoring case: OutQuad is written "outQuad".
template <NamedEnum E> std::string FromText(std::string_view text, E& out) {
  std::string names;
  for (const EnumName<E>& entry : EnumNames(static_cast<const E*>(nullptr))) {
    if (Iequals(entry.name, text)) {
      out = entry.value;
      return {};
    }
    names += (names.empty() ? "" : ", ") + std::string(entry.name);
  }
  return "expected one of " + names + ", not " + std::string(text);
}
