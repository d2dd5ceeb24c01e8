#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/TemplateReader.h"
#include "engine/render/Material.h"
#include "engine/render/world/View.h"

/// The base of everything that cameras draw.
class Renderer : public Component {
 public:
  /// Values that count more than the material's. Templates write values=[_Color:#ff8800 _Shine:0.5]
  Properties values;
  /// Transparent things with a higher number lie on top, whatever their distance is.
  int drawOrder = 0;

  /// A box in the world that contains all of it.
  virtual Box bounds() const = 0;

  /// The material of a part of the mesh. Empty for the standard one.
  const Asset<Material>& material(size_t slot = 0) const;
  void SetMaterial(Asset<Material> material, size_t slot = 0);
  /// A material that may be changed, as no other renderer uses it. The first call makes it.
  Material& OwnMaterial(size_t slot = 0);

  /// Whether nothing can be seen through it. Otherwise it must be drawn after everything behind it.
  bool IsSolid() const { return InUse()->shader()->state().depthWrite; }
  /// Whether its shader can mark surfaces for EvenLines.
  bool HasMarks() const;

 protected:
  friend class Cameras;
  /// Draws it. The shaders know the camera's view already.
  virtual void Draw(const View& view) = 0;
  /// Adds everything that its picture depends on, except for the view. This one adds the materials.
  virtual void AddTo(PicturePrint& print) = 0;
  virtual Asset<Material> StandardMaterial() const = 0;
  /// The material, or the standard one.
  const Material* InUse(size_t slot = 0) const;

 private:
  std::vector<MaterialSlot> m_materials;
  COMPONENT(Renderer, Component, FIELDS(values, drawOrder) NAMED(m_materials, "material"))
};

template <> struct MemberText<MaterialSlot> {
  static MemberSetter Read(std::string_view text, TemplateReader& reader) {
    Asset<Material> asset = reader.Need<Material>(text);
    return SetterFor<MaterialSlot>([asset](MaterialSlot& member, const BuiltObjects&) { member = MaterialSlot(asset); });
  }
};

/// Reads numbers and colours by their names: [_Color:#ff8800 _Shine:0.5]
std::string FromText(std::string_view text, Properties& out);
