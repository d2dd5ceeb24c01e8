#pragma once
#include "game/ui/framework/screens/ScreenContracts.h"
#include "game/ui/profile/ReportingPopup/ReportingManager.h"

/// In the menu: the ways to a report that don't begin in the options. Left shift, left alt and B take a picture of the screen
/// along; a button shows for players whose configuration says so.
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
