#pragma once
#include <memory>
#include <string_view>

#include "engine/render/PicturePrint.h"
#include "engine/render/Shader.h"

/// A shader with its values. Copying one gives an independent material.
class Material {
 public:
  explicit Material(std::shared_ptr<Shader> shader) : m_shader(std::move(shader)) {}

  const std::shared_ptr<Shader>& shader() const { return m_shader; }
  bool Has(std::string_view name) const { return m_shader->Find(PropertyIdOf(name)) != nullptr; }
  /// Numbers, vectors, colours, textures. A name that the shader doesn't know is skipped, and logged once.
  void Set(std::string_view name, PropertyValue value);
  /// The value in force: its own, else the shader's first one.
  PropertyValue Get(std::string_view name) const;
  /// Shifts a texture; the shader has to read `<name>_ST` for it (scale in xy, offset in zw).
  void SetOffset(std::string_view texture, Vec2 offset);

  Asset<Texture> mainTexture() const { return Get("_MainTex").texture; }
  void SetMainTexture(Asset<Texture> texture) { Set("_MainTex", std::move(texture)); }

  /// All that Use() would tell the card.
  void AddTo(PicturePrint& print, const Properties* own = nullptr) const;
  /// For drawing code: makes the card use it, with `own` values above its own. Gives the program for further values,
  /// or none when the shader can't be used here.
  const Shader::Program* Use(const std::string& defines = {}, const Properties* own = nullptr) const;

 private:
  /// None: the shader's first one.
  const PropertyValue* ValueOf(PropertyId id, const Properties* own) const;

  std::shared_ptr<Shader> m_shader;
  Properties m_values;
};

/// A renderer's hold on a material: shared with others until the first write, which makes a copy of its own.
class MaterialSlot {
 public:
  MaterialSlot() = default;
  MaterialSlot(Asset<Material> shared) : m_material(std::move(shared)) {}

  const Asset<Material>& shared() const { return m_material; }
  const Material* Get() const { return m_material.Get(); }
  explicit operator bool() const { return Get() != nullptr; }
  /// To be written to. Throws without a material.
  Material& Own();

 private:
  Asset<Material> m_material;
  bool m_own = false;
};

/// Draws a material over the whole of what is drawn into now, as for effects over a picture and for baking.
void DrawOver(const Material& material);
