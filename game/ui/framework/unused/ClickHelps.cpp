#include "game/ui/framework/unused/ClickHelps.h"

#include "engine/device/App.h"
#include "engine/objects/World.h"
#include "game/contracts/IMenuRoot.h"

void UIOnClickBypass::OnPointerUp(const PointerEvent& event) {
  if (auto* root = world().First<IMenuRoot>()) root->UIElementTouchedEvent(event);
}

void UIOpenUrl::OpenUrl(std::string url) { ::OpenUrl(url); }
