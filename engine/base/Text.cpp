#include "engine/base/Text.h"

#include <algorithm>
#include <memory>
#include <unicode/coll.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

namespace {
char Lower(char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; }
char Upper(char c) { return c >= 'a' && c <= 'z' ? char(c - 32) : c; }
bool SameLetter(char a, char b) { return Lower(a) == Lower(b); }

template <class F> void EachCharacter(std::string_view text, F&& f) {
  for (size_t i = 0; i < text.size();) {
    UChar32 character;
    U8_NEXT_OR_FFFD(text.data(), i, text.size(), character);
    f(character);
  }
}

void Append(std::string& text, UChar32 character) {
  char bytes[U8_MAX_LENGTH];
  size_t count = 0;
  UBool failed = false;
  U8_APPEND(bytes, count, sizeof bytes, character, failed);
  text += failed ? std::string_view("\uFFFD") : std::string_view(bytes, count);
}
}  // namespace

bool Iequals(std::string_view a, std::string_view b) { return std::ranges::equal(a, b, SameLetter); }

bool Icontains(std::string_view text, std::string_view part) {
  return std::search(text.begin(), text.end(), part.begin(), part.end(), SameLetter) != text.end() || part.empty();
}

std::string ToLower(std::string_view text) {
  std::string result(text);
  std::ranges::transform(result, result.begin(), Lower);
  return result;
}

std::string ToUpper(std::string_view text) {
  std::string result(text);
  std::ranges::transform(result, result.begin(), Upper);
  return result;
}

int Collate(std::string_view a, std::string_view b) {
  static const std::unique_ptr<icu::Collator> collator = [] {
    UErrorCode error = U_ZERO_ERROR;
    icu::Locale device = icu::Locale::getDefault();
    if (std::string_view(device.getVariant()) == "POSIX") device = icu::Locale::getRoot();  // else ICU sorts by bytes
    return std::unique_ptr<icu::Collator>(icu::Collator::createInstance(device, error));
  }();
  if (!collator) return a.compare(b);
  UErrorCode error = U_ZERO_ERROR;
  return collator->compareUTF8({a.data(), int32_t(a.size())}, {b.data(), int32_t(b.size())}, error);
}

std::u16string ToUtf16(std::string_view text) {
  std::u16string result;
  result.reserve(text.size());
  EachCharacter(text, [&](UChar32 character) {
    if (character > 0xFFFF) result += char16_t(U16_LEAD(character));
    result += character > 0xFFFF ? char16_t(U16_TRAIL(character)) : char16_t(character);
  });
  return result;
}

std::string FromUtf16(std::u16string_view text) {
  std::string result;
  result.reserve(text.size());
  for (size_t i = 0; i < text.size();) {
    auto begin = text.begin() + ptrdiff_t(i), end = std::find_if(begin, text.end(), [](char16_t unit) { return unit >= 0x80; });
    size_t ascii = size_t(end - begin), before = result.size();  // most texts have long parts of ASCII, which are copied faster
    result.resize(before + ascii);
    std::copy(begin, end, result.begin() + ptrdiff_t(before));
    i += ascii;
    if (i == text.size()) break;
    UChar32 character;
    U16_NEXT_OR_FFFD(text.data(), i, text.size(), character);
    Append(result, character);
  }
  return result;
}

size_t Utf16Length(std::string_view text) {
  size_t length = 0;
  EachCharacter(text, [&](UChar32 character) { length += character > 0xFFFF ? 2 : 1; });
  return length;
}

std::u32string ToUtf32(std::string_view text) {
  std::u32string result;
  EachCharacter(text, [&](UChar32 character) { result += char32_t(character); });
  return result;
}

std::string FromUtf32(std::u32string_view text) {
  std::string result;
  for (char32_t character : text) Append(result, UChar32(character));
  return result;
}

std::string_view Trim(std::string_view text, std::string_view characters) {
  size_t begin = text.find_first_not_of(characters);
  if (begin == text.npos) return {};
  return text.substr(begin, text.find_last_not_of(characters) + 1 - begin);
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
  std::vector<std::string_view> parts;
  for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1)) parts.push_back(text.substr(0, end));
  parts.push_back(text);
  return parts;
}

std::string Replace(std::string_view text, std::string_view part, std::string_view by) {
  std::string result;
  for (size_t at; !part.empty() && (at = text.find(part)) != text.npos; text.remove_prefix(at + part.size()))
    result.append(text.substr(0, at)).append(by);
  return result.append(text);
}
