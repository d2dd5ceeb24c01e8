#include "game/ui/framework/screens/LockedWay.h"

#include <algorithm>

#include "engine/ui/controls/Button.h"

void LockedWay::OnCreate() {
  const auto* root = dynamic_cast<const Screen*>(m_screenManager->RootScreen().Get());
  const std::vector<std::string>& known = root->childrenAddresses();
  bool isOpen = known.empty() || std::ranges::count(known, screen) > 0;  // one that is looked at alone has no others
  if (isOpen)
    object->SetActive(false);
  else
    object->parent()->Get<Button>()->SetInteractable(false);
}
