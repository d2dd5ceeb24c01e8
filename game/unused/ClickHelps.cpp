#include "game/unused/ClickHelps.h"

#include <algorithm>

#include "engine/device/App.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "game/contracts/IMenuRoot.h"

void UIOnClickBypass::OnPointerUp(const PointerEvent& event) {
  if (auto* root = world().First<IMenuRoot>()) root->UIElementTouchedEvent(event);
}

void UIOnClickBypassSelective::OnPointerClick(const PointerEvent& event) {
  constexpr size_t looksAt = 5;  // only so many objects below the pointer are checked
  std::vector<Object*> hits = Hits(event.position);
  hits.resize(std::min(hits.size(), looksAt));
  for (const Object* hit : hits)
    for (; hit; hit = hit->parent())
      if (allowedElement == hit) {
        Click(*allowedElement);
        return;
      }
}

void UIOpenUrl::OpenUrl(std::string url) { ::OpenUrl(url); }
