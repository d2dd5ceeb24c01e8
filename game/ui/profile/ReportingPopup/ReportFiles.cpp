#include "game/ui/profile/ReportingPopup/ReportFiles.h"

#include "engine/base/Log.h"
#include "engine/device/App.h"
#include "engine/device/Files.h"

Task<bool> ReportFiles::Submit(std::string summary, std::string description, bool) {
  const Folder& data = Files().data;
  std::string folder = "reports/" + Clock().Now().CompactText() + "/";
  Json report = Json::Object();
  report.Set("Summary", summary);
  report.Set("Description", description);
  report.Set("PlayerId", m_userData->PlayerId);
  report.Set("Version", App().version);
  try {
    data.Write(folder + "report.json", report.Text());
    if (data.Has("log.txt")) data.Write(folder + "log.txt", data.Read("log.txt"));
  } catch (const std::exception& failure) {
    LogError("Error submitting user report: {}", failure.what());
    return DoneTask(false);
  }
  LogInfo("User report submitted successfully: {}", data.Path(folder));
  return DoneTask(true);
}
