#pragma once
#include "engine/base/Owner.h"
#include "game/base/Injector.h"
#include "game/contracts/IAttribution.h"
#include "game/services/device/SentFile.h"

/// Replaces an attribution service: writes everything into a file. Events have their names there, as their tokens are secrets.
class FakeAttribution : public Owner, public IAttribution {
 public:
  using Interfaces = Implements<IAttribution>;
  void Start(std::string) override { m_file.Add("start"); }
  void Track(std::string_view event, std::string, Json values) override { m_file.Add(std::string(event) + " " + values.Text()); }
  void TrackAdRevenue(float amount, std::string currency) override {
    m_file.Add("adRevenue " + Json::Object({{"amount", amount}, {"currency", currency}}).Text());
  }
  void OptOut() override { m_file.OptOut(); }

 private:
  SentFile m_file{"attribution"};
};
