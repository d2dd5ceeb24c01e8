#include "game/ui/framework/layer/PermanentUIManager.h"

#include "engine/ui/Image.h"
#include "game/base/GameEvents.h"
#include "game/ui/framework/layer/BusyPanel.h"

void PermanentUIManager::Initialize() {
  Object& root = MakePermanent("PermanentUIRoot");
  root.name = "PermanentUIRoot";  // toasts and tooltips look for it
  m_popupManager = Make<::PopupManager>(&root);
  m_screenManager = Make<NullScreenManager>();
}

void NetworkErrorBlackScreen::OnStart() {
  GameEvents().ClientShowsErrorPopup.Connect(this, [this] { object->Get<Image>()->SetEnabled(true); });
}
