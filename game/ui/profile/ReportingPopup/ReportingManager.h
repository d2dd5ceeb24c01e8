#pragma once
#include "engine/render/Sprite.h"
#include "game/contracts/IUserReporting.h"
#include "game/data/UserData.h"

/// The report that the player writes, if it was begun before the popup opened.
struct UIReportingPopupModel : Owner {
  std::optional<UserReport> CurrentUserReport;
  Asset<Sprite> Thumbnail;  // of the screen, if it comes with the report
  bool isShown = false;
};

/// Prepares players' reports, and sends them. One of each at a time.
class ReportingManager : public Owner {
 public:
  /// With the log, and pictures of the screen if they are wanted. None while another one is being made.
  Task<std::optional<UserReport>> CreateUserReport(std::string category, bool takeScreenshot);
  /// False when it didn't arrive, or another one is under way.
  Task<bool> SubmitUserReport(UserReport report);
  /// Both at once, without a picture. The popup does it step by step; nobody else reports yet.
  Task<bool> CreateAndSendUserReport(std::string category, std::string summary, std::string description);

  /// What the player's configuration says of metrics, with the limits that all have.
  static UserReportingConfiguration GetConfiguration();
  void ReConfigure() { m_service->Configure(GetConfiguration()); }

  static void SetDescription(UserReport& report, std::string description);

 private:
  bool m_isCreatingUserReport = false, m_isSubmitting = false;
  Ref<IUserReporting> m_service;
  Ref<UserData> m_userData;
  Ref<UIReportingPopupModel> m_model;
  DESCRIBE(ReportingManager, Nothing, INJECTED(m_service, m_userData, m_model))
};
