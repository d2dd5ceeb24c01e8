#pragma once
#include "game/contracts/AnalyticsEvents.h"
#include "game/contracts/IAttribution.h"
#include "game/data/UserData.h"

/// Tells the attribution service what became of the players whom it has brought: some things only after the tutorial.
class AttributionHelper : public Owner {
 public:
  /// Once for the run, before the first of those things.
  void StartAttribution();

 private:
  void ListenToRewards();
  /// By the setting that holds its token.
  void Track(std::string_view event, const std::string& token, Json values = Json::Object()) {
    m_attribution->Track(event, token, std::move(values));
  }
  Ref<UserData> m_userData;
  Ref<IAttribution> m_attribution;
  DESCRIBE(AttributionHelper, Nothing, INJECTED(m_userData, m_attribution))
};
