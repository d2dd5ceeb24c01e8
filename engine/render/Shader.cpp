#include "engine/render/Shader.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <array>
#include <sstream>
#include <stdexcept>

#include "engine/base/Find.h"
#include "engine/base/Log.h"
#include "engine/render/ShaderParts.h"

namespace {
std::map<std::string, std::string, std::less<>>& Parts() {
  static std::map<std::string, std::string, std::less<>> parts = BuiltInShaderParts();
  return parts;
}

/// The text after the first word, without blanks at both ends.
std::string_view AfterWord(std::string_view line) {
  line.remove_prefix(std::min(line.size(), line.find_first_of(" \t")));
  line.remove_prefix(std::min(line.size(), line.find_first_not_of(" \t")));
  while (!line.empty() && std::string_view(" \t\r").find(line.back()) != std::string_view::npos) line.remove_suffix(1);
  return line;
}

using Type = Shader::Property::Type;
struct TypeWord {
  std::string_view word;
  Type type;
};
constexpr TypeWord typeWords[] = {{"float", Type::Number},     {"int", Type::WholeNumber}, {"bool", Type::WholeNumber},
                                  {"vec2", Type::Vector2},     {"vec3", Type::Vector3},    {"vec4", Type::Vector4},
                                  {"sampler2D", Type::Texture}};

GLuint Compile(GLenum stage, const std::string& text, const std::string& name) {
  GLuint shader = glCreateShader(stage);
  const char* begin = text.c_str();
  glShaderSource(shader, 1, &begin, nullptr);
  glCompileShader(shader);
  GLint done = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &done);
  if (done) return shader;
  std::array<char, 2000> why{};
  glGetShaderInfoLog(shader, why.size(), nullptr, why.data());
  LogError("shader {}: {}", name, why.data());
  glDeleteShader(shader);
  return 0;
}

/// If it can't be linked, the result is false, and an error is logged.
bool Link(GLuint program, const std::string& begin, const std::string& text, const std::string& name) {
  GLuint stages[] = {Compile(GL_VERTEX_SHADER, begin + "#define VERTEX\n" + text, name),
                     Compile(GL_FRAGMENT_SHADER, begin + "#define FRAGMENT\n" + text, name)};
  GLint done = stages[0] && stages[1];
  if (done) {
    for (GLuint stage : stages) glAttachShader(program, stage);
    glLinkProgram(program);
    glGetProgramiv(program, GL_LINK_STATUS, &done);
    std::array<char, 2000> why{};
    if (!done) {
      glGetProgramInfoLog(program, why.size(), nullptr, why.data());
      LogError("shader {}: {}", name, why.data());
    }
  }
  for (GLuint stage : stages) glDeleteShader(stage);
  return done;
}
}  // namespace

void Shader::AddPart(std::string name, std::string text) { Parts()[std::move(name)] = std::move(text); }

Shader::Shader(std::string name, std::string_view text) : m_name(std::move(name)) {
  std::istringstream lines{std::string(text)};
  for (std::string line; std::getline(lines, line);) ReadLine(line);
}

void Shader::ReadLine(std::string_view line) {
  line.remove_prefix(std::min(line.size(), line.find_first_not_of(" \t")));
  if (line.starts_with("#include ")) {
    std::string_view part = AfterWord(line);
    auto found = part.size() > 2 ? Parts().find(part.substr(1, part.size() - 2)) : Parts().end();
    if (found == Parts().end()) throw std::runtime_error("shader " + m_name + ": no part " + std::string(part));
    std::istringstream lines(found->second);
    for (std::string inner; std::getline(lines, inner);) ReadLine(inner);
    return;
  }
  if (line.starts_with("#pragma ")) {
    std::string_view choice = AfterWord(line);
    ReadPragma(choice.substr(0, choice.find(' ')), AfterWord(choice));
    return;
  }
  if (line.starts_with("uniform ")) ReadUniform(line);
  m_text.append(line).append("\n");
}

void Shader::ReadPragma(std::string_view what, std::string_view value) {
  using Blend = DrawState::Blend;
  if (what == "blend" && value == "over")
    m_state.blend = Blend::Over;
  else if (what == "blend" && value == "add")
    m_state.blend = Blend::Add;
  else if (what == "blend" && value == "multiply")
    m_state.blend = Blend::Multiply;
  else if (what == "blend" && value == "none")
    m_state.blend = Blend::None;
  else if (what == "depth" && value == "off")
    m_state.depthTest = m_state.depthWrite = false;
  else if (what == "depth" && value == "test")
    m_state.depthTest = true, m_state.depthWrite = false;
  else if (what == "depth" && value == "write")
    m_state.depthTest = m_state.depthWrite = true;
  else if (what == "backs" && value == "show")
    m_state.hideBacks = false;
  else if (what == "backs" && value == "hide")
    m_state.hideBacks = true;
  else
    throw std::runtime_error("shader " + m_name + ": unknown choice " + std::string(what) + " " + std::string(value));
}

void Shader::ReadUniform(std::string_view line) {
  std::istringstream words{std::string(line.substr(0, line.find(';')))};
  std::string word, type;
  words >> word >> type;
  if (type == "highp" || type == "mediump" || type == "lowp") words >> type;
  words >> word;
  auto known = std::ranges::find(typeWords, type, &TypeWord::word);
  PropertyId id = PropertyIdOf(word);
  if (known == std::end(typeWords) || word.find('[') != word.npos || Find(id)) return;  // the drawing code itself sets it
  Property property{id, known->type, Vec4(0)};
  if (size_t equals = line.find("// = "); equals != line.npos) {
    std::istringstream numbers{std::string(line.substr(equals + 5))};
    for (int i = 0; i < 4 && numbers >> property.initial[i]; i++) {}
  }
  m_properties.push_back(property);
}

const Shader::Property* Shader::Find(PropertyId id) const { return FindIn(m_properties, id, &Property::id); }

int Shader::TextureUnit(PropertyId id) const {
  int unit = 0;
  for (const Property& property : m_properties) {
    if (property.id == id) break;
    unit += property.type == Type::Texture;
  }
  return unit;
}

bool Shader::Reads(size_t property) const {
  return std::ranges::any_of(m_programs, [&](auto& built) {
    const std::vector<int>& places = built.second.places;
    return property < places.size() && places[property] >= 0;
  });
}

const Shader::Program* Shader::ProgramFor(const std::string& defines) {
  if (!Gpu::Context()) return nullptr;
  Program& program = m_programs[defines];
  if (!program.name) program = Build(defines);
  return program.places.empty() ? nullptr : &program;
}

Shader::Program Shader::Build(const std::string& defines) const {
  Program program{GpuName(GpuKind::Program), {}};
  std::string begin = "#version 300 es\nprecision highp float;\nprecision highp int;\nprecision mediump sampler2DArray;\n";
  std::istringstream words(defines);
  for (std::string word; words >> word;) begin += "#define " + word + "\n";
  if (!Link(*program.name, begin, m_text, m_name)) return program;

  glUseProgram(*program.name);
  int unit = 0;
  for (const Property& property : m_properties) {
    program.places.push_back(program.Place(PropertyName(property.id).c_str()));
    if (property.type == Type::Texture) glUniform1i(program.places.back(), unit++);
  }
  program.places.push_back(-1);  // so that the list isn't empty, which would mean that the program doesn't work
  return program;
}

int Shader::Program::Place(const char* uniform) const { return glGetUniformLocation(*name, uniform); }
