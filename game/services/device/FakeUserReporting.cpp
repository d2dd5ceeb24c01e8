#include "game/services/device/FakeUserReporting.h"

#include "engine/base/Dates.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/device/Files.h"

Task<bool> FakeUserReporting::Send(UserReport report) {
  std::string folder = "sent/reports/" + Clock().Now().CompactText() + "/";
  try {
    Files().data.Write(folder + "report.json", WriteJson(report).Text(1));
    for (const UserReport::Attachment& attached : report.Attachments)
      Files().data.Write(folder + attached.FileName, attached.Data);
  } catch (const std::exception& failure) {
    LogWarning("The report can't be kept: {}", failure.what());
    return DoneTask(false);
  }
  return DoneTask(true);
}
