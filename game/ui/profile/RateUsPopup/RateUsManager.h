#pragma once
#include "game/base/SceneSingleton.h"
#include "game/data/UserData.h"
#include "game/ui/profile/RateUsPopup/RateUsCriteria.h"

/// Knows whether the player has earned the question for a rating, and was asked it: once on this device. What earns it stands in
/// the remote configuration that was there first.
class RateUsManager : public SceneSingleton<RateUsManager> {
 public:
  bool HasShownRateUsPopup() const { return Flag("HasShownRateUsPopup") == 1; }
  void SetHasShownRateUsPopup() { SetFlag("HasShownRateUsPopup", 1); }
  bool ShouldShowRateUsPopUp() const { return !HasShownRateUsPopup() && Flag("ShouldShowRateUsPopup") == 1; }
  void SetShouldShowRateUsPopUp() { SetFlag("ShouldShowRateUsPopup", 1); }

  // Of the present player, on this device.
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
