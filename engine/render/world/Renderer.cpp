#include "engine/render/world/Renderer.h"

#include <algorithm>

#include "engine/render/Loaders.h"

const Asset<Material>& Renderer::material(size_t slot) const {
  static const Asset<Material> none;
  return slot < m_materials.size() ? m_materials[slot].shared() : none;
}

void Renderer::SetMaterial(Asset<Material> material, size_t slot) {
  if (m_materials.size() <= slot) m_materials.resize(slot + 1);
  m_materials[slot] = MaterialSlot(std::move(material));
}

Material& Renderer::OwnMaterial(size_t slot) {
  if (!material(slot)) SetMaterial(StandardMaterial(), slot);
  return m_materials[slot].Own();
}

const Material* Renderer::InUse(size_t slot) const {
  if (const Material* own = material(slot).Get()) return own;
  return StandardMaterial().Get();  // this material is shared, so it stays when the renderer ends
}

bool Renderer::HasMarks() const {
  static const PropertyId mark = PropertyIdOf("_Mark");
  return InUse()->shader()->Find(mark) != nullptr;
}

void Renderer::AddTo(PicturePrint& print) {
  for (size_t slot = 0; slot < std::max<size_t>(m_materials.size(), 1); slot++) InUse(slot)->AddTo(print, &values);
}

std::string FromText(std::string_view text, Properties& out) {
  for (const std::string& item : ListItems(text)) {
    size_t colon = item.find(':');
    if (colon == item.npos) return "expected name:value, not " + item;
    PropertyValue value;
    if (std::string mistake = FromText(std::string_view(item).substr(colon + 1), value); !mistake.empty()) return mistake;
    out.Set(item.substr(0, colon), std::move(value));
  }
  return {};
}
