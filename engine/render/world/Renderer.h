#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/TemplateReader.h"
#include "engine/render/Material.h"
#include "engine/render/world/View.h"

/// Base of whatever cameras draw.
class Renderer : public Component {
 public:
  /// Values for this renderer alone, above its material's. A new set replaces the old one. In templates:
  /// values=[_Color:#ff8800 _Shine:0.5]
  Properties values;
  /// Among what lets others shine through: larger ones lie on top, whatever their distance.
  int drawOrder = 0;

  /// What holds it in the world, right at once after any change.
  virtual Box bounds() const = 0;

  /// By slot, as a mesh has parts of different looks. None: what its class shows by itself.
  const Asset<Material>& material(size_t slot = 0) const;
  void SetMaterial(Asset<Material> material, size_t slot = 0);
  /// To be written to: from the first call on it is this renderer's alone.
  Material& OwnMaterial(size_t slot = 0);

  /// Drawn with the nearest last, because others may shine through it.
  bool IsSolid() const { return InUse()->shader()->state().depthWrite; }
  /// Its shader can say which surface lies where, for EvenLines.
  bool HasMarks() const;

 protected:
  friend class Cameras;
  /// The camera's view is in use already.
  virtual void Draw(const View& view) = 0;
  /// All that Draw() would show, apart from the view. Here: its materials.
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

/// Numbers or colours by name: [_Color:#ff8800 _Shine:0.5]
std::string FromText(std::string_view text, Properties& out);
