#include "engine/objects/TemplateData.h"

#include "engine/objects/Listeners.h"
#include "engine/objects/World.h"

namespace {
void Place(Object& object, const TemplateNode& node) {
  object.name = node.name;
  object.hit = node.hit;
  object.layer = node.layer;
  if (!node.tag.empty()) object.SetTag(node.tag);
}
}  // namespace

std::vector<std::unique_ptr<Object>> TemplateData::Build(World& world) const {
  std::vector<std::unique_ptr<Object>> roots;
  std::vector<Object*> objects(nodes.size());
  for (size_t i = 0; i < nodes.size(); i++) {
    const TemplateNode& node = nodes[i];
    Object* parent = node.parent < 0 ? nullptr : objects[size_t(node.parent)];
    if (node.gone || (node.parent >= 0 && !parent)) continue;
    std::unique_ptr<Object> object(new Object(world));
    objects[i] = object.get();
    Place(*object, node);
    object->m_activeSelf = node.active;
    object->m_held = !parent;
    object->m_parent = parent;
    object->transform.m_position = node.position;
    object->transform.m_rotation = node.rotation;
    object->transform.m_scale = node.scale;
    if (node.isRect) object->m_rect = std::make_unique<Rect>(*object, node.rect);
    object->m_components.reserve(node.parts.size());
    for (const TemplatePart& part : node.parts) object->Attach(*part.info).m_enabledFlag = part.enabled;
    (parent ? parent->m_children : roots).push_back(std::move(object));
  }
  for (size_t i = 0; i < nodes.size(); i++) {
    if (!objects[i]) continue;
    for (size_t p = 0; p < nodes[i].parts.size(); p++)
      for (const TemplateSetting& setting : nodes[i].parts[p].settings)
        (*setting.set)(*objects[i]->m_components[p], BuiltObjects{objects.data() + setting.base});
  }
  return roots;
}
