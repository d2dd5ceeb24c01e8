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
  /// The shader as one window uses it, with some #ifdefs on.
  struct Program {
    GpuName name;
    std::vector<int> places;  // where the card expects each property; -1 if the program doesn't use it
    /// Where the card expects a uniform that isn't a property.
    int Place(const char* uniform) const;
  };

  /// Throws std::runtime_error for an unknown part or pragma.
  Shader(std::string name, std::string_view text);

  const std::string& name() const { return m_name; }
  const DrawState& state() const { return m_state; }
  const std::vector<Property>& properties() const { return m_properties; }
  const Property* Find(PropertyId id) const;
  /// Whether one of the programs uses the property with this index.
  bool Reads(size_t property) const;
  /// The texture unit of this property.
  int TextureUnit(PropertyId id) const;

  /// Builds the program when it is needed for the first time. `defines` are names with blanks between them. Null if the card
  /// refuses it, which is logged once.
  const Program* ProgramFor(const std::string& defines = {});

  /// Adds a text that shaders can #include, or replaces the one with this name.
  static void AddPart(std::string name, std::string text);

 private:
  void ReadLine(std::string_view line);
  void ReadPragma(std::string_view what, std::string_view value);
  void ReadUniform(std::string_view line);
  Program Build(const std::string& defines) const;

  std::string m_name;
  std::string m_text;  // with all that it includes
  DrawState m_state;
  std::vector<Property> m_properties;
  std::map<std::string, Program> m_programs;
};
