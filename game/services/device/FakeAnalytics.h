#pragma once
#include "engine/base/Owner.h"
#include "game/base/Injector.h"
#include "game/contracts/IAnalytics.h"
#include "game/services/device/SentFile.h"

/// Replaces a phone's analytics: writes everything into a file.
class FakeAnalytics : public Owner, public IAnalytics {
 public:
  using Interfaces = Implements<IAnalytics>;
  Task<> Initialize(std::string, std::string) override { return DoneTask(); }
  Task<std::vector<std::string>> CheckForRequiredConsents() override { return DoneTask(std::vector<std::string>()); }
  void SetUserId(std::string id) override { m_userId = std::move(id); }
  void Record(std::string_view name, Json values) override {
    m_file.Add(m_userId + " " + std::string(name) + " " + values.Text());
  }
  void OptOut() override { m_file.OptOut(); }

 private:
  std::string m_userId;
  SentFile m_file{"analytics"};
};
