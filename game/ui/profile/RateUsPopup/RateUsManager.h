#pragma once
#include "game/base/SceneSingleton.h"
#include "game/data/UserData.h"
#include "game/ui/profile/RateUsPopup/RateUsCriteria.h"

/// Remembers whether the game may ask the player for a rating, and whether it has done so. This is stored on the device. The
/// first remote configuration that arrives says which criteria count.
class RateUsManager : public SceneSingleton<RateUsManager> {
 public:
  bool HasShownRateUsPopup() const { return Flag("HasShownRateUsPopup") == 1; }
  void SetHasShownRateUsPopup() { SetFlag("HasShownRateUsPopup", 1); }
  bool ShouldShowRateUsPopUp() const { return !HasShownRateUsPopup() && Flag("ShouldShowRateUsPopup") == 1; }
  void SetShouldShowRateUsPopUp() { SetFlag("ShouldShowRateUsPopup", 1); }

  // These are stored on this device for the present player.
  int Flag(const char* name) const;
  void SetFlag(const char* name, int value);
  bool IsInTheTutorial() const { return m_userData->IsInTheTutorial(); }

 protected:
  void InitializeSingleton() override;

 private:
  std::vector<Owned<ShowRateUsPopupCriteria>> m_showRateUsPopupCriteria;
  Ref<UserData> m_userData;
  COMPONENT(RateUsManager, SceneSingleton<RateUsManager>, INJECTED(m_userData))
};
