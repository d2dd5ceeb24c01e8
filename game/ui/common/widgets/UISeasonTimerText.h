#pragma once
#include "engine/ui/Label.h"
#include "game/data/UserData.h"

/// Shows the season's title and the time that is left. The text is updated once a minute.
class UISeasonTimerText : public Component {
 public:
  /// Writes only the largest unit of the time.
  static std::string SeasonTimeLeftToString(TimeSpan left);

 protected:
  void OnUpdate(float) override;

 private:
  void Refresh();
  Ref<Label> seasonTitleLabel, seasonCountdownLabel;
  double m_NextUpdateTime = 0;
  Ref<UserData> m_userData;
  COMPONENT(UISeasonTimerText, Component, FIELDS(seasonTitleLabel, seasonCountdownLabel) INJECTED(m_userData))
};
