#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/DrawState.h"
#include "engine/render/Gpu.h"
#include "engine/render/Properties.h"

/// A program for the graphics card, in the language of OpenGL ES 3.0. One text holds both stages:
///
///   #include "canvas"                        what the built-in parts give; each says so at its top
///   #pragma blend add                        over (default), add, multiply, none
///   #pragma depth write                      off (default), test, write
///   #pragma backs hide                       show (default), hide
///   uniform float _Grey;   // = 1            a value that materials set, with what it is until then
///   #ifdef FRAGMENT … #endif                 and VERTEX; the stage's own code
class Shader {
 public:
  struct Property {
    enum class Type { Number, WholeNumber, Vector2, Vector3, Vector4, Texture };
    PropertyId id;
    Type type;
    Vec4 initial;
  };
  /// Made for one window, with some of the text's #ifdefs switched on.
  struct Program {
    GpuName name;
    std::vector<int> places;  // of the properties, in their order; -1 where it isn't used
    /// Where a uniform is that drawing code sets itself.
    int Place(const char* uniform) const;
  };

  /// Throws std::runtime_error for an unknown part or pragma.
  Shader(std::string name, std::string_view text);

  const std::string& name() const { return m_name; }
  const DrawState& state() const { return m_state; }
  const std::vector<Property>& properties() const { return m_properties; }
  const Property* Find(PropertyId id) const;
  /// False when no program that was built so far reads the property with that index.
  bool Reads(size_t property) const;
  /// Where the card expects that texture.
  int TextureUnit(PropertyId id) const;

  /// Built when first asked for. `defines`: names with blanks between. None when the card refuses it, which is logged once.
  const Program* ProgramFor(const std::string& defines = {});

  /// A text for #include; replaces one of the same name. For modules that draw something of their own kind.
  static void AddPart(std::string name, std::string text);

 private:
  void ReadLine(std::string_view line);
  void ReadPragma(std::string_view what, std::string_view value);
  void ReadUniform(std::string_view line);
  Program Build(const std::string& defines) const;

  std::string m_name;
  std::string m_text;  // with its parts
  DrawState m_state;
  std::vector<Property> m_properties;
  std::map<std::string, Program> m_programs;
};
