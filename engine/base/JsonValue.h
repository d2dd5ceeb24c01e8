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
/// It is a template only because Json uses it before Json itself is complete.
template <class Value> struct JsonMemberOf {
  std::string name;
  Value value;
  bool operator==(const JsonMemberOf&) const = default;
};
using JsonMember = JsonMemberOf<Json>;

/// Any JSON value. An object keeps the order of its members.
class Json {
 public:
  using Items = std::vector<Json>;
  using Members = std::vector<JsonMember>;

  // These are defined in JsonValue.cpp, or each file that includes this one would compile them again.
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
  /// Keeps the shortest number that means this float: 0.1f becomes 0.1.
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
  /// Says "a number", "a list" and the like, for messages.
  std::string_view KindName() const;

  /// Null if it isn't a text.
  const std::string* text() const { return std::get_if<std::string>(&m_value); }
  /// Empty if it isn't a list or an object.
  const Items& items() const;
  const Members& members() const;
  /// The member with exactly this name, or null. It compares one after the other, so read large objects into a map.
  const Json& operator[](std::string_view name) const;
  const Json& operator[](const char* name) const { return (*this)[std::string_view(name)]; }
  const Json& operator[](size_t index) const;
  bool Has(std::string_view name) const;
  /// Adds a member, or replaces the one with this name. Turns null into an object.
  Json& Set(std::string_view name, Json value);
  /// Adds an item at the end. Turns null into a list.
  Json& Add(Json value);

  /// These also read values that a backend has written in another form. Nothing if the value can't be understood.
  std::optional<bool> AsBool() const;      // also "True", "false", 1 and 0
  std::optional<double> AsNumber() const;  // also true, false and a text that holds a number
  std::optional<int64_t> AsWhole() const;  // only a number without a fraction, also in a text
  std::optional<uint64_t> AsUnsigned() const;
  /// Gives a text itself, and the JSON of anything else.
  std::string AsText() const;

  /// Adds the JSON of null, true, false or a number to a text.
  void PrintPlain(std::string& out) const;
  /// Writes the JSON. `indent` is the number of blanks for each level; with 0 it is a single line.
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

/// What JSON from outside may contain.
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
