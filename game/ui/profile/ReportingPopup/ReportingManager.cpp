#include "game/ui/profile/ReportingPopup/ReportingManager.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/device/App.h"
#include "engine/device/Files.h"
#include "engine/device/Prefs.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/world/Cameras.h"
#include "engine/ui/Canvases.h"
#include "game/base/DataKeys.h"
#include "game/base/RecentLog.h"

namespace {
/// Draws everything that is visible now.
Task<Picture> DrawScreenshot() {
  auto target = std::make_shared<RenderTexture>(TheCanvases().screen(), true, "report");
  target->Clear({0, 0, 0, 1});
  {
    DrawInto into(*target);
    TheCameras().Draw();
    TheCanvases().Draw();
  }
  Picture picture = co_await target->ReadBack();
  co_return picture;
}

Picture AtMost(Picture picture, int side) {
  while (std::max(picture.width, picture.height) > side)
    picture = Halve(picture, (picture.width + 1) / 2, (picture.height + 1) / 2);
  return picture;
}

/// Sets a flag for as long as this lives, even if an exception ends it.
struct Busy {
  explicit Busy(bool& its) : flag(its) { flag = true; }
  Busy(const Busy&) = delete;
  ~Busy() { flag = false; }
  bool& flag;
};

/// The log file has more lines than RecentLog(), but only grows while a setting asks for it. Later it is still there.
std::string Log() {
  bool isWritten = Prefs().GetInt(ENABLE_LOG_FILE_KEY) == 1 && Files().data.Has("log.txt");
  return isWritten ? Files().data.Read("log.txt") : RecentLog();
}
}  // namespace

UserReportingConfiguration ReportingManager::GetConfiguration() {
  using enum UserReportingConfiguration::MetricsGathering;
  UserReportingConfiguration configuration;
  configuration.MetricsGatheringMode = Prefs().GetInt(ENABLE_REPORT_METRICS_KEY) == 1 ? Automatic : Disabled;
  LogInfo("ReportingManager loaded configuration (metricsGatheringMode={})", NameOf(configuration.MetricsGatheringMode));
  return configuration;
}

Task<std::optional<UserReport>> ReportingManager::CreateUserReport(std::string category, bool takeScreenshot) {
  if (m_isCreatingUserReport) co_return std::nullopt;
  Busy creating(m_isCreatingUserReport);
  m_model->Thumbnail = {};
  UserReport report;
  report.Fields.push_back({"PlayerId", m_userData->PlayerId});
  report.Dimensions = {{"Platform.Version", std::string(NameOf(App().platform)) + "." + App().version}, {"Category", category}};
  report.Attachments.push_back({"log.txt", "text/plain", Log()});
  if (takeScreenshot && Gpu::Context()) {
    constexpr int largest = 2048, thumbnail = 512;  // in pixels
    Picture picture = co_await DrawScreenshot();
    auto shrink = [picture = std::move(picture)] {
      Picture whole = AtMost(picture, largest);
      return std::pair(WritePng(whole), AtMost(whole, thumbnail));
    };
    std::pair<std::string, Picture> pictures = co_await OnWorker(std::move(shrink));
    report.Attachments.push_back({"screenshot.png", "image/png", std::move(pictures.first)});
    m_model->Thumbnail = Sprite::Of(NewTexture(std::move(pictures.second), "report"), {0, 0});
  }
  co_return report;
}

Task<bool> ReportingManager::SubmitUserReport(UserReport report) {
  if (m_isSubmitting) co_return false;
  Busy submitting(m_isSubmitting);
  bool isSent = co_await m_service->Send(std::move(report));
  if (isSent)
    LogInfo("User report submitted successfully");
  else
    LogError("Error submitting user report");
  co_return isSent;
}

Task<bool> ReportingManager::CreateAndSendUserReport(std::string category, std::string summary, std::string description) {
  std::optional<UserReport> report = co_await CreateUserReport(std::move(category), false);
  if (!report) co_return false;
  report->Summary = std::move(summary);
  SetDescription(*report, std::move(description));
  bool isSent = co_await SubmitUserReport(std::move(*report));
  co_return isSent;
}

void ReportingManager::SetDescription(UserReport& report, std::string description) {
  std::erase_if(report.Fields, [](const UserReport::Entry& field) { return field.Name == "Description"; });
  report.Fields.push_back({"Description", std::move(description)});
}
