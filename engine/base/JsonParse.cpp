/*
 * Parses JSON text into a Json value, within limits on size and depth. Boost's parser reads the
 * text and calls a JsonBuilder, which gathers finished values and member names on two stacks. The
 * end of a list or object takes its values off the stack and puts a single one back, so that only
 * the document's value is left at the end. ParseJson gives this value, or a message with the place
 * of the mistake.
 */
#include <algorithm>
#include <boost/json/basic_parser_impl.hpp>
#include <charconv>
#include <ranges>
#include <unordered_map>

#include "engine/base/JsonValue.h"

namespace {
/// If several members have the same name, the last one counts, in the place of the first one.
void KeepLast(Json::Members& members) {
  // The keys point into the names of `members`, which is why the loop swaps only values and leaves
  // erasing for later.
  std::unordered_map<std::string_view, size_t> places;
  auto findEarlier = [&](size_t i) {
    if (members.size() > 16) return places.try_emplace(members[i].name, i).first->second;
    return size_t(std::ranges::find(members.begin(), members.begin() + ptrdiff_t(i), members[i].name, &JsonMember::name) -
                  members.begin());
  };
  std::vector<size_t> doubles;
  for (size_t i = 0; i < members.size(); i++) {
    size_t earlier = findEarlier(i);
    if (earlier == i) continue;
    // For a=1, b=2, a=3 this gives a=3, b=2, a=1, and the last of them is erased below.
    std::swap(members[earlier].value, members[i].value);
    doubles.push_back(i);
  }
  for (size_t i : doubles | std::views::reverse) members.erase(members.begin() + ptrdiff_t(i));
}
}  // namespace

/// Builds the value while the parser reads the text. It keeps a stack: at the end of a list or object, its values are taken from
/// the top.
class JsonBuilder {
 public:
  using Error = boost::json::error_code;
  using Text = boost::json::string_view;
  // Boost's parser asks its handler for these limits. They are left wide open, as ParseJson limits
  // the bytes of the whole text.
  static constexpr size_t max_array_size = SIZE_MAX, max_object_size = SIZE_MAX;
  static constexpr size_t max_string_size = SIZE_MAX, max_key_size = SIZE_MAX;

  Json Take() { return std::move(m_values.front()); }

  bool on_document_begin(Error&) { return true; }
  bool on_document_end(Error&) { return true; }
  bool on_array_begin(Error&) { return true; }
  bool on_object_begin(Error&) { return true; }
  // In [1,[2,3]] the inner end takes 2 and 3 off the stack and leaves 1 and [2,3] for the outer
  // one.
  bool on_array_end(size_t count, Error&) {
    auto first = m_values.end() - ptrdiff_t(count);
    Json::Items items(std::make_move_iterator(first), std::make_move_iterator(m_values.end()));
    m_values.erase(first, m_values.end());
    m_values.emplace_back(std::move(items));
    return true;
  }
  bool on_object_end(size_t count, Error&) {
    size_t value = m_values.size() - count, name = m_names.size() - count;
    Json::Members members;
    members.reserve(count);
    for (size_t i = 0; i < count; i++) members.push_back({std::move(m_names[name + i]), std::move(m_values[value + i])});
    m_values.resize(value);
    m_names.resize(name);
    KeepLast(members);
    m_values.emplace_back(std::move(members));
    return true;
  }
  bool on_key_part(Text part, size_t, Error&) { return Append(part); }
  bool on_key(Text last, size_t, Error&) {
    m_names.push_back(TakeText(last));
    return true;
  }
  bool on_string_part(Text part, size_t, Error&) { return Append(part); }
  bool on_string(Text last, size_t, Error&) {
    m_values.emplace_back(TakeText(last));
    return true;
  }
  bool on_number_part(Text, Error&) { return true; }
  bool on_int64(int64_t value, Text, Error&) { return Add(value); }
  bool on_uint64(uint64_t value, Text, Error&) { return Add(value); }
  bool on_double(double value, Text text, Error&) {
    std::from_chars(text.data(), text.data() + text.size(), value);  // the parser's own value may be slightly wrong
    return Add(value);
  }
  bool on_bool(bool value, Error&) { return Add(value); }
  bool on_null(Error&) { return Add(nullptr); }
  bool on_comment_part(Text, Error&) { return true; }
  bool on_comment(Text, Error&) { return true; }

 private:
  template <class T> bool Add(T value) {
    m_values.emplace_back(value);
    return true;
  }
  bool Append(Text part) {
    m_text.append(part.data(), part.size());
    return true;
  }
  // Without earlier parts, the last one is the whole text. Otherwise it completes m_text, which is
  // emptied for the next name or text.
  std::string TakeText(Text last) {
    if (m_text.empty()) return std::string(last.data(), last.size());
    Append(last);
    return std::exchange(m_text, {});
  }

  std::vector<Json> m_values;
  std::vector<std::string> m_names;
  std::string m_text;  // the beginning of a text or name that isn't complete yet
};

namespace {
std::string PlaceIn(std::string_view text, size_t offset) {
  std::string_view before = text.substr(0, offset);
  size_t line = size_t(std::ranges::count(before, '\n')) + 1;
  size_t column = offset - (line == 1 ? 0 : before.rfind('\n') + 1) + 1;
  return "line " + std::to_string(line) + ", column " + std::to_string(column);
}
}  // namespace

ParsedJson ParseJson(std::string_view text, const JsonLimits& limits) {
  // A byte order mark isn't part of the JSON. Places in messages are counted from behind it.
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  if (text.size() > limits.bytes) return {{}, "more than " + std::to_string(limits.bytes) + " bytes of JSON"};
  boost::json::parse_options options;
  options.max_depth = limits.depth;
  options.allow_comments = limits.comments;
  boost::json::basic_parser<JsonBuilder> parser(options);
  boost::json::error_code error;
  // The false says that no more text will follow, so a value that isn't finished is an error.
  size_t read = parser.write_some(false, text.data(), text.size(), error);
  // The parser stops after one value, so a rest as in "{} x" is made an error here.
  if (!error && read < text.size()) error = boost::json::error::extra_data;
  if (error) return {{}, "bad JSON at " + PlaceIn(text, read) + ": " + error.message()};
  return {parser.handler().Take(), {}};
}
