#include "game/ui/framework/registry/ScreenCheck.h"

#include <algorithm>

#include "engine/ui/Label.h"
#include "engine/ui/Shapes.h"
#include "engine/ui/controls/Control.h"
#include "engine/ui/driver/SeenObjects.h"

std::vector<std::string> UnreadableTexts() {
  constexpr float smallest = 28, tolerance = 2;  // units
  std::vector<std::string> findings;
  for (const SeenObject& seen : SeenObjects()) {
    Label* label = seen.object->Get<Label>();
    if (!label || !label->enabled() || label->text().empty()) continue;
    const TextLayout& lines = label->Lines();
    Vec2 room = seen.object->rect()->size();
    bool isCut = lines.isCut || lines.extent.x > room.x + tolerance || lines.extent.y > room.y + tolerance;
    if (isCut || lines.size < smallest)
      findings.push_back(seen.object->LogName() + (isCut ? " cuts off \"" : " is too small to read: \"") + label->text() + "\"");
  }
  return findings;
}

std::vector<std::string> SmallTargets() {
  constexpr float thumb = 108;  // units: 6 mm on a phone
  std::vector<std::string> findings;
  for (const SeenObject& seen : SeenObjects()) {
    Control* control = seen.object->Get<Control>();
    if (!control || !control->Reacts()) continue;
    Vec2 size = seen.object->rect()->size();
    for (Object* child : seen.object->Children())
      if (child->Get<HitArea>()) size = glm::max(size, child->rect()->size());
    if (std::min(size.x, size.y) < thumb) findings.push_back(seen.object->LogName());
  }
  return findings;
}
