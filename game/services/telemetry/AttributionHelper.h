#pragma once
#include "game/contracts/AnalyticsEvents.h"
#include "game/contracts/IAttribution.h"
#include "game/data/UserData.h"

/// Tells the attribution service what players do whom it has brought. Some events only count after the tutorial.
class AttributionHelper : public Owner {
 public:
  /// Call this once in each run, before any of the events.
  void StartAttribution();

 private:
  void ListenToRewards();
  /// `token` is the value of the event's setting.
  void Track(std::string_view event, const std::string& token, Json values = Json::Object()) {
    m_attribution->Track(event, token, std::move(values));
  }
  Ref<UserData> m_userData;
  Ref<IAttribution> m_attribution;
  DESCRIBE(AttributionHelper, Nothing, INJECTED(m_userData, m_attribution))
};
