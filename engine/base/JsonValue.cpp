#include "engine/base/JsonValue.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/base/Number.h"
#include "engine/base/Text.h"

namespace {
template <class T> std::optional<T> WholeIn(double number) {
  // the first whole number above the type's largest one; a double can hold it exactly
  double end = std::ldexp(1.0, std::numeric_limits<T>::digits), begin = std::is_signed_v<T> ? -end : 0;
  if (number != std::floor(number) || number < begin || number >= end) return {};
  return T(number);
}

/// Writes a value as JSON text.
class Printer {
 public:
  Printer(std::string& out, int indent) : m_out(out), m_indent(indent) {}

  void Print(const Json& json) {
    if (json.IsText())
      PrintText(*json.text());
    else if (json.IsList())
      PrintAll(json.items(), '[', ']', [&](const Json& item) { Print(item); });
    else if (json.IsObject())
      PrintAll(json.members(), '{', '}', [&](const JsonMember& member) {
        PrintText(member.name);
        m_out += m_indent ? ": " : ":";
        Print(member.value);
      });
    else
      json.PrintPlain(m_out);
  }

 private:
  template <class L, class F> void PrintAll(const L& list, char open, char close, F print) {
    m_out += open;
    m_level++;
    bool first = true;
    for (auto& entry : list) {
      if (!std::exchange(first, false)) m_out += ',';
      NewLine();
      print(entry);
    }
    m_level--;
    if (!list.empty()) NewLine();
    m_out += close;
  }
  void NewLine() {
    if (m_indent) m_out.append(1, '\n').append(size_t(m_indent * m_level), ' ');
  }
  void PrintText(std::string_view text) {
    m_out += '"';
    size_t start = 0;
    for (size_t i = 0; i < text.size(); i++) {
      if (text[i] != '"' && text[i] != '\\' && uint8_t(text[i]) >= 0x20) continue;
      m_out.append(text, start, i - start);
      PrintEscaped(text[i]);
      start = i + 1;
    }
    m_out.append(text, start);
    m_out += '"';
  }
  void PrintEscaped(char c) {
    static constexpr std::string_view plain = "\"\\\n\r\t", letters = "\"\\nrt", digits = "0123456789abcdef";
    if (size_t known = plain.find(c); known != plain.npos)
      m_out.append(1, '\\').append(1, letters[known]);
    else
      m_out.append("\\u00").append(1, digits[size_t(c >> 4)]).append(1, digits[size_t(c & 15)]);
  }

  std::string& m_out;
  int m_indent;
  int m_level = 0;
};
}  // namespace

Json::Json() noexcept = default;
Json::Json(const Json&) = default;
Json::Json(Json&&) noexcept = default;
Json& Json::operator=(const Json&) = default;
Json& Json::operator=(Json&&) noexcept = default;
Json::~Json() = default;
bool Json::operator==(const Json&) const = default;

Json::Json(Truth truth) : m_value(truth.value) {}
Json::Json(Whole whole) : m_value(whole.value) {}
Json::Json(Unsigned whole) : m_value(whole.value) {
  if (whole.value <= INT64_MAX) m_value = int64_t(whole.value);
}
Json::Json(double value) : m_value(value) {}
Json::Json(std::string value) : m_value(std::move(value)) {}
Json::Json(std::string_view value) : m_value(std::string(value)) {}
Json::Json(const char* value) : m_value(std::string(value)) {}
Json::Json(Items items) : m_value(std::move(items)) {}
Json::Json(Members members) : m_value(std::move(members)) {}
Json Json::List(std::initializer_list<Json> items) { return Items(items); }
Json Json::Object(std::initializer_list<JsonMember> members) { return Members(members); }

Json::Json(float value) {
  char text[32];
  auto end = std::to_chars(text, text + sizeof text, value).ptr;
  double exact = value;
  std::from_chars(text, end, exact);
  m_value = exact;
}

void Json::PrintPlain(std::string& out) const {
  char text[40];
  char* end = text;
  if (auto* whole = std::get_if<int64_t>(&m_value)) end = std::to_chars(text, std::end(text), *whole).ptr;
  if (auto* whole = std::get_if<uint64_t>(&m_value)) end = std::to_chars(text, std::end(text), *whole).ptr;
  if (auto* number = std::get_if<double>(&m_value); number && std::isfinite(*number)) {
    end = std::to_chars(text, std::end(text), *number).ptr;
    if (std::string_view(text, size_t(end - text)).find_first_of(".e") == std::string_view::npos) end = std::copy_n(".0", 2, end);
  }
  if (auto* truth = std::get_if<bool>(&m_value))
    out += *truth ? "true" : "false";
  else if (end == text)
    out += "null";  // JSON can't hold infinity and NaN
  else
    out.append(text, end);
}

std::string Json::Text(int indent) const {
  std::string text;
  Printer(text, indent).Print(*this);
  return text;
}

std::string_view Json::KindName() const {
  static constexpr std::string_view names[] = {"null",     "yes or no", "a number", "a number",
                                               "a number", "a text",    "a list",   "an object"};
  return names[m_value.index()];
}

const Json::Items& Json::items() const {
  static const Items none;
  auto* items = std::get_if<Items>(&m_value);
  return items ? *items : none;
}

const Json::Members& Json::members() const {
  static const Members none;
  auto* members = std::get_if<Members>(&m_value);
  return members ? *members : none;
}

namespace {
const Json& NullJson() {
  static const Json null;
  return null;
}
}  // namespace

const Json& Json::operator[](std::string_view name) const {
  for (const JsonMember& member : members())
    if (member.name == name) return member.value;
  return NullJson();
}

const Json& Json::operator[](size_t index) const { return index < items().size() ? items()[index] : NullJson(); }

bool Json::Has(std::string_view name) const { return &(*this)[name] != &NullJson(); }

Json& Json::Set(std::string_view name, Json value) {
  if (IsNull()) m_value = Members();
  auto& members = std::get<Members>(m_value);
  for (JsonMember& member : members)
    if (member.name == name) return member.value = std::move(value);
  members.push_back({std::string(name), std::move(value)});
  return members.back().value;
}

Json& Json::Add(Json value) {
  if (IsNull()) m_value = Items();
  return std::get<Items>(m_value).emplace_back(std::move(value));
}

std::optional<bool> Json::AsBool() const {
  if (auto* truth = std::get_if<bool>(&m_value)) return *truth;
  if (auto* word = text(); word && Iequals(*word, "true")) return true;
  if (auto* word = text(); word && Iequals(*word, "false")) return false;
  if (auto* number = std::get_if<int64_t>(&m_value); number && (*number == 0 || *number == 1)) return *number == 1;
  return {};
}

std::optional<double> Json::AsNumber() const {
  if (auto* number = std::get_if<double>(&m_value)) return *number;
  if (auto* whole = std::get_if<int64_t>(&m_value)) return double(*whole);
  if (auto* whole = std::get_if<uint64_t>(&m_value)) return double(*whole);
  if (auto* number = text(); number && ParseNumber<double>(*number)) return ParseNumber<double>(*number);
  if (auto truth = AsBool()) return *truth;
  return {};
}

template <class T> std::optional<T> Json::AsExactly() const {
  if (auto* whole = std::get_if<int64_t>(&m_value); whole && std::in_range<T>(*whole)) return T(*whole);
  if (auto* whole = std::get_if<uint64_t>(&m_value); whole && std::in_range<T>(*whole)) return T(*whole);
  if (auto* number = std::get_if<double>(&m_value)) return WholeIn<T>(*number);
  if (auto* number = text()) return ParseNumber<T>(*number);
  return {};
}
std::optional<int64_t> Json::AsWhole() const { return AsExactly<int64_t>(); }
std::optional<uint64_t> Json::AsUnsigned() const { return AsExactly<uint64_t>(); }

std::string Json::AsText() const { return IsText() ? *text() : Text(); }
