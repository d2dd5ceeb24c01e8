#include "engine/render/text/Fonts.h"

#include <algorithm>
#include <cctype>
#include <memory>
#include <unicode/uchar.h>
#include <unicode/uscript.h>

namespace {
std::string textLanguage = "en";

/// The font for Chinese, Japanese and Korean has a face for each way in which these letters are written.
int EastAsianFace() {
  const std::string& language = textLanguage;
  if (language.starts_with("ja")) return 0;
  if (language.starts_with("ko")) return 1;
  if (language == "zh-HK") return 4;
  if (language == "zh-Hant" || language == "zh-TW") return 3;
  return language.starts_with("zh") ? 2 : 0;
}

bool IsEastAsian(UScriptCode script) {
  return script == USCRIPT_HAN || script == USCRIPT_HIRAGANA || script == USCRIPT_KATAKANA || script == USCRIPT_HANGUL ||
         script == USCRIPT_BOPOMOFO;
}

FontFace* EastAsian(bool bold) {
  return FontFace::Find(bold ? "NotoSansCJK-Bold.ttc" : "NotoSansCJK-Regular.ttc", EastAsianFace());
}

/// Finds "NotoSansThai-Bold.ttf". Some scripts have no bold face.
FontFace* NotoFor(std::string name, bool bold) {
  std::erase(name, '_');
  FontFace* face = bold ? FontFace::Find("NotoSans" + name + "-Bold.ttf") : nullptr;
  return face ? face : FontFace::Find("NotoSans" + name + "-Regular.ttf");
}

/// Whether the character is a coloured picture. Some always are, and others only if a certain character follows.
bool IsEmoji(char32_t character, char32_t next) {
  constexpr char32_t asText = 0xFE0E, inColours = 0xFE0F;
  if (next == asText || (character < 0x80 && next != inColours)) return false;
  bool isAsked = next == inColours || u_hasBinaryProperty(UChar32(next), UCHAR_EMOJI_MODIFIER);
  return u_hasBinaryProperty(UChar32(character), isAsked ? UCHAR_EMOJI : UCHAR_EMOJI_PRESENTATION);
}

/// Some faces have a few Greek letters, as signs of mathematics. Without this check a Greek word would use two faces.
bool Writes(const FontFace& face, char32_t character) {
  bool isGreek = character >= 0x370 && character < 0x400;
  return face.Has(character) && (!isGreek || face.Has(U'ε'));
}

/// Blanks, signs and accents belong to no script. They use the face of the letters before them.
bool FollowsLettersBefore(char32_t character, const FontFace& before) {
  if (character < 0x80) return !before.hasColours() && !std::isalnum(int(character));
  UErrorCode error = U_ZERO_ERROR;
  UScriptCode script = uscript_getScript(UChar32(character), &error);
  return script == USCRIPT_COMMON || script == USCRIPT_INHERITED;
}
}  // namespace

void SetTextLanguage(std::string language) { textLanguage = std::move(language); }
const std::string& TextLanguage() { return textLanguage; }

const FontChain& FontChain::Of(std::string_view font, bool bold, bool italic) {
  static std::unique_ptr<const FontChain> chains[8];
  bool heading = font == "heading";
  auto& chain = chains[heading * 4 + bold * 2 + italic];
  if (!chain) chain.reset(new FontChain(heading, bold || heading, italic));
  return *chain;
}

FontChain::FontChain(bool heading, bool bold, bool italic) : m_bold(bold), m_italic(italic), m_hasItalics(!heading) {
  if (heading) m_own.push_back(FontFace::Find("Quicksand-Bold.ttf"));
  const char* plain[] = {"NotoSans-Regular.ttf", "NotoSans-Italic.ttf", "NotoSans-Bold.ttf", "NotoSans-BoldItalic.ttf"};
  m_own.push_back(FontFace::Find(plain[bold * 2 + (italic && !heading)]));
  std::erase(m_own, nullptr);
  if (m_own.empty() && FontFace::Any()) m_own.push_back(FontFace::Any());
}

FontFace* FontChain::FaceFor(char32_t character, char32_t next, FontFace* before) const {
  if (IsEmoji(character, next))
    if (FontFace* emoji = FontFace::Find("NotoColorEmoji.ttf"); emoji && emoji->Has(character)) return emoji;
  if (before && FollowsLettersBefore(character, *before) && before->Has(character)) return before;
  for (FontFace* face : m_own)
    if (Writes(*face, character)) return face;
  if (FontFace* face = ForScript(character)) return face;
  return before ? before : main();
}

FontFace* FontChain::ForScript(char32_t character) const {
  UErrorCode error = U_ZERO_ERROR;
  UScriptCode script = uscript_getScript(UChar32(character), &error);
  auto check = [character](FontFace* face) { return face && face->Has(character) ? face : nullptr; };
  if (IsEastAsian(script)) return check(EastAsian(m_bold));
  if (script != USCRIPT_COMMON && script != USCRIPT_INHERITED && script != USCRIPT_UNKNOWN)
    return check(NotoFor(uscript_getName(script), m_bold));
  for (const char* signs : {"Symbols", "Symbols2", "Math"})
    if (FontFace* face = check(NotoFor(signs, m_bold))) return face;
  return check(EastAsian(m_bold));
}
