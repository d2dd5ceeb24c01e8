#include "game/services/device/FakeUserReporting.h"

#include "engine/base/Dates.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/base/Waits.h"
#include "engine/device/Files.h"

void FakeUserReporting::Configure(UserReportingConfiguration configuration) {
  m_configuration = configuration;
  bool isWanted = configuration.MetricsGatheringMode == UserReportingConfiguration::MetricsGathering::Automatic;
  if (isWanted && m_measuring.Done()) m_measuring = Measure();
  if (isWanted) return;
  m_measuring.Stop();
  m_measures.clear();
}

Task<> FakeUserReporting::Measure() {
  while (true) {
    double begin = Time().real;
    int frames = m_configuration.FramesPerMeasure;
    co_await Frames(frames);
    m_measures.push_back((Time().real - begin) * 1000 / frames);
    if (m_measures.size() > m_configuration.MaximumMeasureCount) m_measures.pop_front();
  }
}

Task<bool> FakeUserReporting::Send(UserReport report) {
  std::string folder = "sent/reports/" + Clock().Now().CompactText() + "/";
  try {
    Files().data.Write(folder + "report.json", WriteJson(report).Text(1));
    if (!m_measures.empty())
      Files().data.Write(folder + "frames.txt", fmt::format("{:.1f} ms\n", fmt::join(m_measures, " ms\n")));
    for (const UserReport::Attachment& attached : report.Attachments)
      Files().data.Write(folder + attached.FileName, attached.Data);
  } catch (const std::exception& failure) {
    LogWarning("The report can't be kept: {}", failure.what());
    return DoneTask(false);
  }
  return DoneTask(true);
}
