#pragma once
#include "engine/render/Sprite.h"
#include "game/contracts/IUserReporting.h"
#include "game/data/UserData.h"

/// The report that the player is writing. It is empty unless it was begun before the popup opened.
struct UIReportingPopupModel : Owner {
  std::optional<UserReport> CurrentUserReport;
  Asset<Sprite> Thumbnail;  // a picture of the screen, if the report has one
  bool isShown = false;
};

/// Prepares and sends players' reports. Only one can be prepared, and only one sent, at the same time.
class ReportingManager : public Owner {
 public:
  /// Makes a report with the log, and with pictures of the screen if wanted. Empty if another one is being made.
  Task<std::optional<UserReport>> CreateUserReport(std::string category, bool takeScreenshot);
  /// False if the report hasn't arrived, or another one is being sent.
  Task<bool> SubmitUserReport(UserReport report);
  /// Makes and sends a report without pictures. Nothing uses this yet, as the popup calls the two functions above.
  Task<bool> CreateAndSendUserReport(std::string category, std::string summary, std::string description);

  /// Reads from the player's configuration which metrics are wanted. The limits are the same for all.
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
