#include "game/ui/profile/ContactPopup/UIContactPopup.h"

#include "engine/device/App.h"
#include "game/data/LocalizationManager.h"

void UIContactPopup::Visit(const std::string& address) {
  if (address.empty() || !OpenUrl(address)) m_toasts->ShowToast(GetLocalizedValue("contact_soon"));
}
