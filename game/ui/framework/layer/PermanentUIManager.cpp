#include "game/ui/framework/layer/PermanentUIManager.h"

#include "game/ui/framework/layer/BusyPanel.h"

void PermanentUIManager::Initialize() {
  Object& root = MakePermanent("PermanentUIRoot");
  root.name = "PermanentUIRoot";  // toasts and tooltips look for an object with this name
  m_popupManager = Make<::PopupManager>(&root);
  m_screenManager = Make<NullScreenManager>();
}
