#pragma once
#include <string>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/base/Task.h"

/// What a player reports of a problem, with what helps to understand it.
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

/// The service that takes players' reports.
class IUserReporting {
 public:
  virtual ~IUserReporting() = default;
  /// False when it didn't arrive.
  virtual Task<bool> Send(UserReport report) = 0;
};
