#pragma once
#include "game/ui/framework/screens/ScreenContracts.h"
#include "game/ui/profile/ReportingPopup/ReportingManager.h"

/// Other ways to open the report's popup in the menu. Shift, alt and B open it with a picture of the screen. A button is visible
/// if the player's configuration says so.
class UIReportingWays : public Component {
 public:
  void Open(bool takeScreenshot) { Prepare(takeScreenshot).Forget(); }
  void OnReportButtonClicked() { Open(true); }

 protected:
  void OnStart() override;
  void OnUpdate(float) override;

 private:
  Task<> Prepare(bool takeScreenshot);
  void ReadConfiguration();
  bool shouldShowReportButton = false;
  Ref<Object> UserReportButton;
  Ref<ReportingManager> m_reports;
  Ref<UIReportingPopupModel> m_model;
  Ref<IPopupManager> m_popupManager;
  COMPONENT(UIReportingWays, Component,
            FIELDS(UserReportButton) INJECTED(m_reports, m_model, m_popupManager) CALLS(OnReportButtonClicked))
};
