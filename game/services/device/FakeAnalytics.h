#pragma once
#include "engine/base/Owner.h"
#include "game/contracts/IAnalytics.h"

/// In place of a phone's analytics: a line for each record in "sent/analytics.txt" of the user's data folder, where anybody can
/// read what was sent.
class FakeAnalytics : public Owner, public IAnalytics {
 public:
  void SetUserId(std::string id) override { m_userId = std::move(id); }
  void Record(std::string_view name, Json values) override;
  void OptOut() override;

 private:
  std::string m_userId;
};
