#pragma once
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

class Json;
/// A template only because Json names it before it is complete.
template <class Value> struct JsonMemberOf {
  std::string name;
  Value value;
  bool operator==(const JsonMemberOf&) const = default;
};
using JsonMember = JsonMemberOf<Json>;

/// Any JSON value: null, yes/no, number, text, list or object. An object keeps the order of its members.
class Json {
 public:
  using Items = std::vector<Json>;
  using Members = std::vector<JsonMember>;

  // All of these stand in JsonValue.cpp: each file that includes this one would compile them again.
  Json() noexcept;
  Json(const Json&);
  Json(Json&&) noexcept;
  Json& operator=(const Json&);
  Json& operator=(Json&&) noexcept;
  ~Json();
  Json(std::nullptr_t) : Json() {}
  template <std::same_as<bool> T> Json(T value) : Json(Truth{value}) {}
  template <std::signed_integral T> Json(T value) : Json(Whole{value}) {}
  template <std::unsigned_integral T>
  requires(!std::same_as<T, bool>) Json(T value) : Json(Unsigned{value}) {}
  Json(double value);
  /// Takes the shortest decimal that stands for this float: 0.1f becomes 0.1.
  Json(float value);
  Json(std::string value);
  Json(std::string_view value);
  Json(const char* value);
  Json(Items items);
  Json(Members members);
  static Json List(std::initializer_list<Json> items = {});
  static Json Object(std::initializer_list<JsonMember> members = {});

  bool IsNull() const { return m_value.index() == 0; }
  bool IsNumber() const { return m_value.index() >= 2 && m_value.index() <= 4; }
  bool IsText() const { return std::holds_alternative<std::string>(m_value); }
  bool IsList() const { return std::holds_alternative<Items>(m_value); }
  bool IsObject() const { return std::holds_alternative<Members>(m_value); }
  /// "a number", "a list", …: for messages.
  std::string_view KindName() const;

  /// None for whatever is no text.
  const std::string* text() const { return std::get_if<std::string>(&m_value); }
  /// Empty for whatever is no list or no object.
  const Items& items() const;
  const Members& members() const;
  /// The member of that exact name, or null. Walks the members: read big objects into a map.
  const Json& operator[](std::string_view name) const;
  const Json& operator[](const char* name) const { return (*this)[std::string_view(name)]; }
  const Json& operator[](size_t index) const;
  bool Has(std::string_view name) const;
  /// Replaces or appends a member; null becomes an object.
  Json& Set(std::string_view name, Json value);
  /// Appends to a list; null becomes a list.
  Json& Add(Json value);

  /// Conversions that backends' loose data needs; none where the value says nothing of the kind.
  std::optional<bool> AsBool() const;      // also "True", "false", 1 and 0
  std::optional<double> AsNumber() const;  // also yes/no and a text that holds a number
  std::optional<int64_t> AsWhole() const;  // a number without fraction, also in a text
  std::optional<uint64_t> AsUnsigned() const;
  /// A text as it stands, anything else as its JSON text.
  std::string AsText() const;

  /// Appends the JSON text of null, yes/no or a number.
  void PrintPlain(std::string& out) const;
  /// The JSON text; `indent` blanks a level, 0 for one line.
  std::string Text(int indent = 0) const;
  bool operator==(const Json&) const;

 private:
  struct Truth {
    bool value;
  };
  struct Whole {
    int64_t value;
  };
  struct Unsigned {
    uint64_t value;
  };
  Json(Truth);
  Json(Whole);
  Json(Unsigned);

  using Value = std::variant<std::monostate, bool, int64_t, uint64_t, double, std::string, Items, Members>;
  template <class T> std::optional<T> AsExactly() const;
  Value m_value;
};

/// Bounds for text that comes from outside.
struct JsonLimits {
  size_t bytes = 64 << 20;
  size_t depth = 100;
  bool comments = false;  // also allow // and /* */
};

struct [[nodiscard]] ParsedJson {
  Json json;
  std::string failure;  // what and where; empty when all went well
  explicit operator bool() const { return failure.empty(); }
};
ParsedJson ParseJson(std::string_view text, const JsonLimits& limits = {});
