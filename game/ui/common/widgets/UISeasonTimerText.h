#pragma once
#include "engine/ui/Label.h"
#include "game/data/UserData.h"

/// The season's title and what is left of it, once a minute.
class UISeasonTimerText : public Component {
 public:
  /// The largest unit alone.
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
