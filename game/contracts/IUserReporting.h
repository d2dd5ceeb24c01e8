#pragma once
#include <string>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/base/Task.h"

/// A player's report of a problem, with details that help to understand it.
struct UserReport {
  struct Entry {
    std::string Name, Value;
    DESCRIBE(Entry, Nothing, FIELDS(Name, Value))
  };
  struct Attachment {
    std::string FileName, ContentType, Data;
  };
  std::string Summary;
  std::vector<Entry> Fields, Dimensions;
  std::vector<Attachment> Attachments;
  DESCRIBE(UserReport, Nothing, FIELDS(Summary, Fields, Dimensions))
};

/// What the service records all the time, so that a later report can contain it.
struct UserReportingConfiguration {
  enum class MetricsGathering { Disabled, Automatic };
  MetricsGathering MetricsGatheringMode = MetricsGathering::Disabled;  // how long frames take
  size_t MaximumEventCount = 100, MaximumMeasureCount = 300, MaximumScreenshotCount = 10;
  int FramesPerMeasure = 60;
};
ENUM(UserReportingConfiguration::MetricsGathering, Disabled, Automatic)

/// The service that receives players' reports.
class IUserReporting {
 public:
  virtual ~IUserReporting() = default;
  virtual void Configure(UserReportingConfiguration configuration) = 0;
  /// False if the service hasn't got the report.
  virtual Task<bool> Send(UserReport report) = 0;
};
