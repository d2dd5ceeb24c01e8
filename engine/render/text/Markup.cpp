#include "engine/render/text/Markup.h"

#include <algorithm>

#include "engine/assets/AssetStore.h"
#include "engine/base/FromText.h"
#include "engine/base/Text.h"

namespace {
/// Splits `name="value" rest`. The value has no quotes.
struct Tag {
  std::string_view name, value, rest;

  explicit Tag(std::string_view text) {
    name = text.substr(0, text.find_first_of("= "));
    text.remove_prefix(name.size());
    if (!text.starts_with('=')) {
      rest = Trim(text);
      return;
    }
    text.remove_prefix(1);
    char end = text.starts_with('"') ? '"' : ' ';
    if (end == '"') text.remove_prefix(1);
    value = text.substr(0, text.find(end));
    text.remove_prefix(std::min(text.size(), value.size() + 1));
    rest = Trim(text);
  }
};

class MarkupReader {
 public:
  MarkedText& result;

  explicit MarkupReader(MarkedText& marked) : result(marked) {
    result.text.clear();
    result.parts.clear();
    result.pictures.clear();
    result.links.clear();
  }

  void AddText(std::string_view text) {
    if (text.empty()) return;
    int begin = int(result.text.size());
    if (std::ranges::all_of(text, [](char letter) { return uint8_t(letter) < 128; }))  // true for most texts, and saves time
      for (char letter : text) result.text += char16_t(letter);
    else
      result.text += ToUtf16(text);
    std::replace(result.text.begin() + begin, result.text.end(), MarkedText::pictureMark, u'\xFFFD');
    TextFormat format = Format();
    if (result.parts.empty() || result.parts.back().format != format) result.parts.push_back({begin, format});
  }

  /// Reads a tag. False if this is none.
  bool ReadTag(std::string_view text) {
    if (text.starts_with('/')) return End(text.substr(1));
    Tag tag(text);
    if (tag.name == "sprite") return AddPicture(tag);
    if (!tag.rest.empty()) return false;
    if (tag.name == "b" || tag.name == "i") {
      if (!tag.value.empty() || text.size() > 1) return false;
      (tag.name == "b" ? m_bold : m_italic)++;
      return true;
    }
    return BeginValue(tag);
  }

 private:
  bool BeginValue(const Tag& tag) {
    if (tag.name == "color") {
      Colour colour;
      if (!FromText(tag.value, colour).empty()) return false;
      m_colours.push_back(colour);
    } else if (tag.name == "size") {
      float size = 0;
      if (!FromText(tag.value, size).empty() || size <= 0 || size > 1000) return false;
      m_sizes.push_back(size);
    } else if (tag.name == "link") {
      m_links.push_back(int(result.links.size()));
      result.links.emplace_back(tag.value);
    } else {
      return false;
    }
    return true;
  }

  bool End(std::string_view name) {
    auto pop = [](auto& stack) {
      if (stack.empty()) return false;
      stack.pop_back();
      return true;
    };
    if (name == "color") return pop(m_colours);
    if (name == "size") return pop(m_sizes);
    if (name == "link") return pop(m_links);
    if (name == "b") return m_bold > 0 && m_bold--;
    if (name == "i") return m_italic > 0 && m_italic--;
    return false;
  }

  bool AddPicture(const Tag& tag) {
    Tag index(tag.rest);
    int number = 0;
    if (tag.value.empty() || index.name != "index" || !FromText(index.value, number).empty()) return false;
    Asset<Sprite> picture = Assets().Now<Sprite>(std::string(tag.value) + "/" + std::to_string(number));
    if (!picture) return false;
    AddText("\xEF\xBF\xBC");
    result.text.back() = MarkedText::pictureMark;
    result.pictures.push_back(std::move(picture));
    return true;
  }

  TextFormat Format() const {
    TextFormat format;
    if (!m_colours.empty()) format.colour = m_colours.back();
    if (!m_sizes.empty()) format.size = m_sizes.back();
    if (!m_links.empty()) format.link = m_links.back();
    format.bold = m_bold > 0;
    format.italic = m_italic > 0;
    return format;
  }

  std::vector<Colour> m_colours;
  std::vector<float> m_sizes;
  std::vector<int> m_links;
  int m_bold = 0;
  int m_italic = 0;
};
}  // namespace

void ReadMarkup(std::string_view text, MarkedText& result) {
  MarkupReader reader(result);
  size_t shown = 0;  // how much of the text is already in the result
  for (size_t open = text.find('<'); open != text.npos; open = text.find('<', open + 1)) {
    size_t close = text.find_first_of("<>", open + 1);
    if (close == text.npos || text[close] == '<') continue;
    reader.AddText(text.substr(shown, open - shown));
    shown = open;
    if (reader.ReadTag(text.substr(open + 1, close - open - 1))) shown = close + 1;
  }
  reader.AddText(text.substr(shown));
  if (result.parts.empty()) result.parts.push_back({0, {}});
}

void TextAsItStands(std::string_view text, MarkedText& result) {
  MarkupReader(result).AddText(text);
  if (result.parts.empty()) result.parts.push_back({0, {}});
}

std::string AsMarkup(std::string_view plain) {
  constexpr std::string_view joiner = "\xE2\x81\xA0";  // an invisible character; a "<" before it doesn't begin a tag
  std::string text;
  for (char letter : plain) {
    text += letter;
    if (letter == '<') text += joiner;
  }
  return text;
}
