#pragma once
#include "game/contracts/IProblemReports.h"
#include "game/data/UserData.h"

/// In place of a service for reports: a folder for each, beside the log, where anybody can read what was sent.
class ReportFiles : public Owner, public IProblemReports {
 public:
  using Interfaces = Implements<IProblemReports>;
  Task<bool> Submit(std::string summary, std::string description, bool withPicture) override;

 private:
  Ref<UserData> m_userData;
  DESCRIBE(ReportFiles, Nothing, INJECTED(m_userData))
};
