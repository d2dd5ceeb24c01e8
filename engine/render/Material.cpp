#include "engine/render/Material.h"

#include <GLES3/gl3.h>
#include <set>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/render/DrawState.h"

void Material::Set(std::string_view name, PropertyValue value) {
  PropertyId id = PropertyIdOf(name);
  if (m_shader->Find(id)) {
    m_values.Set(id, std::move(value));
    return;
  }
  static std::set<std::pair<std::string, PropertyId>> told;
  if (told.emplace(m_shader->name(), id).second) LogWarning("shader {} has no value {}", m_shader->name(), name);
}

PropertyValue Material::Get(std::string_view name) const {
  PropertyId id = PropertyIdOf(name);
  if (const PropertyValue* own = m_values.Find(id)) return *own;
  const Shader::Property* property = m_shader->Find(id);
  return property ? PropertyValue(property->initial) : PropertyValue();
}

void Material::SetOffset(std::string_view texture, Vec2 offset) {
  std::string name = std::string(texture) + "_ST";
  Vec4 scaleAndOffset = Get(name).number;
  Set(name, Vec4(scaleAndOffset.x, scaleAndOffset.y, offset));
}

namespace {
void Send(Shader::Property::Type type, int place, const PropertyValue& value) {
  const Vec4& number = value.number;
  switch (type) {
    case Shader::Property::Type::Number: glUniform1f(place, number.x); break;
    case Shader::Property::Type::WholeNumber: glUniform1i(place, int(number.x)); break;
    case Shader::Property::Type::Vector2: glUniform2f(place, number.x, number.y); break;
    case Shader::Property::Type::Vector3: glUniform3f(place, number.x, number.y, number.z); break;
    case Shader::Property::Type::Vector4: glUniform4f(place, number.x, number.y, number.z, number.w); break;
    case Shader::Property::Type::Texture: break;
  }
}
}  // namespace

const PropertyValue* Material::ValueOf(PropertyId id, const Properties* own) const {
  const PropertyValue* value = own ? own->Find(id) : nullptr;
  return value ? value : m_values.Find(id);
}

void Material::AddTo(PicturePrint& print, const Properties* own) const {
  print.Add(m_shader.get());
  for (size_t i = 0; i < m_shader->properties().size(); i++) {
    PropertyId id = m_shader->properties()[i].id;
    const PropertyValue* value = ValueOf(id, own);
    if (!value && m_shader->Reads(i)) value = GlobalProperties().Find(id);  // such as the time, which changes in every frame
    if (!value) continue;
    print.Add(value->number);
    if (const Texture* texture = value->texture.Get()) texture->AddTo(print);
  }
}

const Shader::Program* Material::Use(const std::string& defines, const Properties* own) const {
  const Shader::Program* program = m_shader->ProgramFor(defines);
  if (!program) return nullptr;
  SetDrawState(m_shader->state());
  glUseProgram(*program->name);
  int unit = 0;
  for (size_t i = 0; i < m_shader->properties().size(); i++) {
    const Shader::Property& property = m_shader->properties()[i];
    const PropertyValue* value = ValueOf(property.id, own);
    if (!value) value = GlobalProperties().Find(property.id);
    if (property.type == Shader::Property::Type::Texture) {
      glActiveTexture(GL_TEXTURE0 + unit++);  // must come first, as uploading a new texture also binds it here
      const Texture* texture = value ? value->texture.Get() : nullptr;
      glBindTexture(GL_TEXTURE_2D, (texture ? *texture : property.initial.x > 0 ? *WhiteTexture() : *BlackTexture()).OnCard());
    } else if (program->places[i] >= 0) {
      Send(property.type, program->places[i], value ? *value : PropertyValue(property.initial));
    }
  }
  return program;
}

Material& MaterialSlot::Own() {
  if (!m_material) throw std::logic_error("there is no material to change");
  if (!m_own) m_material = Asset<Material>::Of(std::make_shared<Material>(*m_material), m_material.address());
  m_own = true;
  return *m_material;
}

void DrawOver(const Material& material) {
  if (!material.Use()) return;
  static GpuName noCorners;  // OpenGL needs a vertex array, even if it is empty
  if (!noCorners) noCorners = GpuName(GpuKind::VertexArray);
  glBindVertexArray(*noCorners);
  glDrawArrays(GL_TRIANGLES, 0, 3);
}
