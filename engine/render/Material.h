#pragma once
#include <memory>
#include <string_view>

#include "engine/render/PicturePrint.h"
#include "engine/render/Shader.h"

/// A shader with values for its properties.
class Material {
 public:
  explicit Material(std::shared_ptr<Shader> shader) : m_shader(std::move(shader)) {}

  const std::shared_ptr<Shader>& shader() const { return m_shader; }
  bool Has(std::string_view name) const { return m_shader->Find(PropertyIdOf(name)) != nullptr; }
  /// Sets a number, vector, colour or texture. If the shader doesn't know the name, nothing happens, and this is logged once.
  void Set(std::string_view name, PropertyValue value);
  /// The value that it has, or else the shader's default.
  PropertyValue Get(std::string_view name) const;
  /// Shifts a texture. For this the shader must use `<name>_ST`, with the scale in xy and the offset in zw.
  void SetOffset(std::string_view texture, Vec2 offset);

  Asset<Texture> mainTexture() const { return Get("_MainTex").texture; }
  void SetMainTexture(Asset<Texture> texture) { Set("_MainTex", std::move(texture)); }

  /// Adds all values that change the picture.
  void AddTo(PicturePrint& print, const Properties* own = nullptr) const;
  /// Lets the card draw with this material. Values in `own` count more than its own ones. Gives the program, so that further
  /// values can be set, or null if the card can't use the shader.
  const Shader::Program* Use(const std::string& defines = {}, const Properties* own = nullptr) const;

 private:
  /// Null if the shader's default counts.
  const PropertyValue* ValueOf(PropertyId id, const Properties* own) const;

  std::shared_ptr<Shader> m_shader;
  Properties m_values;
};

/// A material that is shared with others until somebody wants to change it. Then it becomes a copy.
class MaterialSlot {
 public:
  MaterialSlot() = default;
  MaterialSlot(Asset<Material> shared) : m_material(std::move(shared)) {}

  const Asset<Material>& shared() const { return m_material; }
  const Material* Get() const { return m_material.Get(); }
  explicit operator bool() const { return Get() != nullptr; }
  /// A copy that may be changed. Throws without a material.
  Material& Own();

 private:
  Asset<Material> m_material;
  bool m_own = false;
};

/// Draws a material over the whole picture, for effects and for pictures that are made once.
void DrawOver(const Material& material);
