#include "engine/render/text/FontFace.h"

#include <filesystem>
#include <ft2build.h>
#include <hb-ot.h>
#include <map>

#include FT_FREETYPE_H

#include "engine/base/Log.h"

namespace {
namespace fs = std::filesystem;

FT_Library Library() {
  static FT_Library library = [] {
    FT_Library made = nullptr;
    FT_Init_FreeType(&made);
    return made;
  }();
  return library;
}

constexpr const char* fontFolders[] = {"fonts", "/usr/share/fonts/truetype/noto", "/usr/share/fonts/opentype/noto",
                                       "/usr/share/fonts/truetype/quicksand"};

template <class P> fs::path SearchAll(P&& fits) {
  std::error_code error;
  for (auto& entry : fs::recursive_directory_iterator("/usr/share/fonts", error))
    if (fits(entry.path())) return entry.path();
  return {};
}

fs::path FindFile(const std::string& name) {
  std::error_code error;
  for (const char* folder : fontFolders)
    if (fs::exists(fs::path(folder) / name, error)) return fs::path(folder) / name;
  return SearchAll([&](const fs::path& path) { return path.filename() == name; });
}
}  // namespace

FontFace* FontFace::Find(const std::string& file, int index) {
  static std::map<std::pair<std::string, int>, std::unique_ptr<FontFace>> faces;
  auto [place, isNew] = faces.try_emplace({file, index});
  if (!isNew) return place->second.get();
  fs::path path = FindFile(file);
  if (!path.empty()) place->second = Open(path, index);
  if (!place->second) LogInfo("font {} isn't installed; another one takes its place", file);
  return place->second.get();
}

FontFace* FontFace::Any() {
  static std::unique_ptr<FontFace> any = [] {
    std::unique_ptr<FontFace> face;
    SearchAll([&](const fs::path& file) {
      if (file.extension() == ".ttf") face = Open(file, 0);
      return face && face->Has(U'a');
    });
    if (!face) LogError("There is no font on this machine: texts stay empty. Please install fonts-noto-core.");
    return face;
  }();
  return any.get();
}

std::unique_ptr<FontFace> FontFace::Open(const std::string& path, int index) {
  hb_blob_t* file = hb_blob_create_from_file_or_fail(path.c_str());  // maps the file into memory without reading it
  if (!file) return nullptr;
  unsigned length = 0;
  const char* data = hb_blob_get_data(file, &length);
  std::unique_ptr<FontFace> face(new FontFace);
  bool opened =
      FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(data), FT_Long(length), index, &face->m_drawer) == 0;
  hb_face_t* shape = hb_face_create(file, unsigned(index));
  hb_blob_destroy(file);  // the faces keep the file
  face->m_shaper = hb_font_create(shape);
  hb_face_destroy(shape);
  if (!opened) return nullptr;
  face->m_hasColours = FT_HAS_COLOR(face->m_drawer) && FT_HAS_FIXED_SIZES(face->m_drawer);
  if (!face->m_hasColours && !FT_IS_SCALABLE(face->m_drawer)) return nullptr;

  static int faces = 0;
  face->m_number = ++faces;
  face->m_unitsPerEm = float(hb_face_get_upem(hb_font_get_face(face->m_shaper)));
  if (face->m_hasColours) return face;  // pictures never decide how high a line is
  face->m_ascent = float(face->m_drawer->ascender) / face->m_unitsPerEm;
  face->m_descent = float(-face->m_drawer->descender) / face->m_unitsPerEm;
  return face;
}

FontFace::~FontFace() {
  if (m_drawer) FT_Done_Face(m_drawer);
  hb_font_destroy(m_shaper);
}

bool FontFace::Has(char32_t character) const {
  hb_codepoint_t letter = 0;
  return hb_font_get_nominal_glyph(m_shaper, character, &letter);
}
