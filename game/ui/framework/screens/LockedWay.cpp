#include "game/ui/framework/screens/LockedWay.h"

#include <algorithm>

#include "engine/ui/controls/Button.h"

bool LockedWay::IsOpen(const IScreenManager& manager, std::string_view screen) {
  const auto* root = dynamic_cast<const Screen*>(manager.RootScreen().Get());
  const std::vector<std::string>& known = root->childrenAddresses();
  return known.empty() || std::ranges::count(known, screen) > 0;  // one that is looked at alone has no others
}

void LockedWay::OnCreate() {
  if (IsOpen(*m_screenManager, screen))
    object->SetActive(false);
  else
    object->parent()->Get<Button>()->SetInteractable(false);
}
