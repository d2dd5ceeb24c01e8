#include "engine/render/text/ShapedText.h"

#include <algorithm>
#include <hb-icu.h>
#include <memory>
#include <unicode/brkiter.h>
#include <unicode/ubidi.h>
#include <unicode/uscript.h>
#include <unicode/utf16.h>

namespace {
/// Whether the character is read from right to left, as in Hebrew and Arabic, or changes the direction.
bool IsReversed(char16_t unit) {
  if (unit < 0x590) return false;
  return unit <= 0x8ff || unit == 0x200f || (unit >= 0x202a && unit <= 0x202e) || (unit >= 0x2066 && unit <= 0x2069) ||
         (unit >= 0xd802 && unit <= 0xd83b) || (unit >= 0xfb1d && unit <= 0xfefc);
}

/// By the rules of Unicode, a line can end between any two Korean syllables. Readers expect it to end at a blank.
bool IsWithinKoreanWord(const std::u16string& text, size_t place) {
  auto isSyllable = [](char16_t unit) { return unit >= 0xac00 && unit <= 0xd7a3; };
  return place > 0 && place < text.size() && isSyllable(text[place - 1]) && isSyllable(text[place]);
}

struct Character {
  char32_t value;
  int next;
};
Character CharacterAt(const std::u16string& text, int index, int end) {
  UChar32 value;
  U16_NEXT(text.data(), index, end, value);
  return {char32_t(value), index};
}
}  // namespace

ShapedText::ShapedText(MarkedText text, std::string_view font, bool bold, bool italic) : marked(std::move(text)) {
  Shape(font, bold, italic);
}

void ShapedText::Shape(std::string_view font, bool bold, bool italic) {
  fonts = &FontChain::Of(font, bold, italic);
  m_font = font;
  m_bold = bold;
  m_italic = italic;
  runs.clear();
  letters.clear();
  m_breaks.clear();
  hasReversed = false;
  m_pictures = 0;
  int size = int(marked.text.size());
  letters.reserve(size_t(size));
  for (int begin = 0; begin <= size;) {
    int end = int(std::min(marked.text.find(u'\n', size_t(begin)), size_t(size)));
    ShapeParagraph(begin, end);
    begin = end + 1;
  }
}

void ShapedText::ShapeParagraph(int begin, int end) {
  auto text = marked.text.begin();
  if (std::none_of(text + begin, text + end, IsReversed)) return ShapeLevel(begin, end, 0);
  std::unique_ptr<UBiDi, decltype(&ubidi_close)> order(ubidi_open(), ubidi_close);
  UErrorCode error = U_ZERO_ERROR;
  ubidi_setPara(order.get(), marked.text.data() + begin, end - begin, UBIDI_DEFAULT_LTR, nullptr, &error);
  for (int at = begin; at < end && U_SUCCESS(error);) {
    int32_t length = 0;
    UBiDiLevel level = 0;
    ubidi_getLogicalRun(order.get(), at - begin, &length, &level);
    ShapeLevel(at, begin + length, level);
    hasReversed |= level > 0;
    at = begin + length;
  }
}

/// Shapes a part with one direction. It is cut wherever the format, the face or the script changes.
void ShapedText::ShapeLevel(int begin, int end, uint8_t level) {
  auto part = std::ranges::upper_bound(marked.parts, begin, {}, &MarkedText::Part::begin) - 1;
  const TextFormat* format = nullptr;
  const FontChain* chain = nullptr;
  UScriptCode script = USCRIPT_INVALID_CODE;
  FontFace* face = nullptr;
  int start = begin;
  auto finish = [&](int until) {
    if (until > start && face) ShapeRun(start, until, {face, format, level, chain->Slants(face), -1});
    start = until;
  };
  for (int at = begin; at < end;) {
    Character character = CharacterAt(marked.text, at, end);
    while (part + 1 != marked.parts.end() && (part + 1)->begin <= at) ++part;
    if (&part->format != format) {
      finish(at);
      format = &part->format;
      chain = format->bold || format->italic ? &FontChain::Of(m_font, m_bold || format->bold, m_italic || format->italic) : fonts;
    }
    if (character.value == MarkedText::pictureMark) {
      finish(at);
      AddPicture(at, {chain->main(), format, level, false, m_pictures++});
      start = character.next;
    } else {
      char32_t following = character.next < end ? CharacterAt(marked.text, character.next, end).value : 0;
      FontFace* next = chain->FaceFor(character.value, following, at > start ? face : nullptr);
      UErrorCode error = U_ZERO_ERROR;
      UScriptCode own = character.value < 0x80 ? USCRIPT_LATIN : uscript_getScript(UChar32(character.value), &error);
      bool neutral = own == USCRIPT_COMMON || own == USCRIPT_INHERITED;
      if (next != face || (!neutral && own != script)) finish(at);
      if (!neutral) script = own;
      face = next;
    }
    at = character.next;
  }
  finish(end);
}

void ShapedText::ShapeRun(int begin, int end, Run run) {
  static hb_buffer_t* buffer = hb_buffer_create();  // kept until the end of the program
  hb_buffer_clear_contents(buffer);
  hb_buffer_add_utf16(buffer, reinterpret_cast<const uint16_t*>(marked.text.data()), int(marked.text.size()), unsigned(begin),
                      end - begin);
  hb_buffer_guess_segment_properties(buffer);
  hb_buffer_set_direction(buffer, run.IsReversed() ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
  hb_buffer_set_language(buffer, hb_language_from_string(TextLanguage().c_str(), -1));
  hb_shape(run.face->shaper(), buffer, nullptr, 0);

  unsigned count = 0;
  const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, &count);
  float scale = 1 / run.face->unitsPerEm();
  for (unsigned i = 0; i < count; i++) {
    unsigned from = run.IsReversed() ? count - 1 - i : i;
    const hb_glyph_position_t& place = positions[from];
    letters.push_back({infos[from].codepoint, int(infos[from].cluster), float(place.x_advance) * scale,
                       Vec2(float(place.x_offset), float(place.y_offset)) * scale, uint32_t(runs.size())});
  }
  runs.push_back(run);
}

void ShapedText::AddPicture(int index, Run run) {
  const Sprite& picture = *marked.pictures[size_t(run.picture)];
  float width = picture.size.y > 0 ? picture.size.x / picture.size.y : 1;
  letters.push_back({0, index, width * inlinePictureHeight, {0, 0}, uint32_t(runs.size())});
  runs.push_back(run);
}

bool ShapedText::MayBreakBefore(int index) const {
  if (!m_breaks.empty()) return m_breaks[size_t(index)];
  static std::string language;
  static std::unique_ptr<icu::BreakIterator> iterator;  // kept, as making one takes long
  UErrorCode error = U_ZERO_ERROR;
  if (!iterator || language != TextLanguage()) {
    language = TextLanguage();
    iterator.reset(icu::BreakIterator::createLineInstance(icu::Locale(language.c_str()), error));
  }
  m_breaks.assign(marked.text.size() + 1, false);
  if (U_FAILURE(error)) return false;
  icu::UnicodeString alias(false, marked.text.data(), int(marked.text.size()));  // refers to the text without copying it
  iterator->setText(alias);
  for (int at = iterator->first(); at != icu::BreakIterator::DONE; at = iterator->next())
    m_breaks[size_t(at)] = !IsWithinKoreanWord(marked.text, size_t(at));
  return m_breaks[size_t(index)];
}
