#include "engine/ui/driver/SeenObjects.h"

#include <algorithm>

#include "engine/input/Delivery.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/controls/InputField.h"

namespace {
void AddSeen(const CanvasTree& tree, std::vector<SeenObject>& seen) {
  const std::vector<CanvasNode>& nodes = tree.nodes();
  std::vector<Area> areas(nodes.size());
  std::vector<int> depths(nodes.size());
  for (size_t i = nodes.size(); i-- > 0;) {  // an object without a size can be seen if a child can
    const CanvasNode& node = nodes[i];
    if (!node.shown || node.opacity <= 0) continue;
    if (!node.area.IsEmpty()) areas[i] = Overlap(PixelsOf(node), node.clip);
    if (node.parent >= 0 && nodes[size_t(node.parent)].area.IsEmpty())
      areas[size_t(node.parent)] = Around(areas[size_t(node.parent)], areas[i]);
  }
  for (size_t i = 0; i < nodes.size(); i++) {
    if (nodes[i].parent >= 0) depths[i] = depths[size_t(nodes[i].parent)] + 1;
    if (!areas[i].IsEmpty()) seen.push_back({nodes[i].object, depths[i], areas[i]});
  }
}

bool FitsPath(const Object* object, std::string_view path) {
  size_t slash = path.rfind('/');
  if (object->name != path.substr(slash + 1)) return false;  // npos + 1 is 0
  while (slash != path.npos) {
    path = path.substr(0, slash);
    slash = path.rfind('/');
    do object = object->parent();
    while (object && object->name != path.substr(slash + 1));
    if (!object) return false;
  }
  return true;
}
}  // namespace

std::vector<SeenObject> SeenObjects() {
  std::vector<SeenObject> seen;
  const Canvases::Trees& trees = TheCanvases().UpToDate();
  const Canvas* hiding = TheCanvases().Hiding();
  for (auto& tree : trees)
    if (tree->IsOnScreen() && (!hiding || tree->canvas()->drawOrder() >= hiding->drawOrder())) AddSeen(*tree, seen);
  return seen;
}

std::vector<SeenObject> SeenObjects(std::string_view path) {
  std::vector<SeenObject> seen = SeenObjects();
  std::erase_if(seen, [&](const SeenObject& each) { return !FitsPath(each.object, path); });
  return seen;
}

std::string SeenText(const Object& object) {
  if (const InputField* field = object.Get<InputField>()) return field->text();
  if (const Label* label = object.Get<Label>()) return label->ShownText();
  std::string text;
  for (size_t i = 0; i < object.childCount(); i++) {
    if (!object.Child(i)->IsActive()) continue;
    std::string below = SeenText(*object.Child(i));
    text += (text.empty() || below.empty() ? "" : " ") + below;
  }
  return text;
}

Object* ReceiverOf(Object* object) {
  Object* clicked = HandlerOf(PointerEvent::Kind::Click, object);
  return clicked ? clicked : HandlerOf(PointerEvent::Kind::Down, object);
}

std::string SeenTree() {
  std::string tree;
  for (const SeenObject& seen : SeenObjects()) {
    tree += std::string(size_t(seen.depth) * 2, ' ') + seen.object->name;
    bool hasText = seen.object->Get<Label>() || seen.object->Get<InputField>();
    if (hasText) tree += " \"" + Replace(SeenText(*seen.object), "\n", "\\n") + "\"";
    tree += "\n";
  }
  return tree;
}
