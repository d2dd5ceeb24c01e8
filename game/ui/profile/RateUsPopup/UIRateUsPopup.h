#pragma once
#include "engine/ui/Image.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"

/// Asks once for a rating in the store. One of the player's own monsters asks.
class UIRateUsPopup : public Screen {
 public:
  void OnRateButtonClicked();

 protected:
  Task<> OnOpen() override;

 private:
  Ref<Image> friendsHead;
  Ref<UserData> m_userData;
  COMPONENT(UIRateUsPopup, Screen, FIELDS(friendsHead) INJECTED(m_userData) CALLS(OnRateButtonClicked))
};
