#include "game/ui/common/widgets/UISeasonTimerText.h"

#include "engine/base/Time.h"
#include "game/base/DateTimeHelper.h"
#include "game/data/LocalizationManager.h"

std::string UISeasonTimerText::SeasonTimeLeftToString(TimeSpan left) {
  if (left.days() > 0) return std::to_string(left.days()) + GetLocalizedValue("DaysShorthand");
  if (left.hours() > 0) return std::to_string(left.hours()) + GetLocalizedValue("HoursShorthand");
  return std::to_string(left.minutes()) + GetLocalizedValue("MinutesShorthand");
}

void UISeasonTimerText::OnUpdate(float) {
  constexpr double seconds = 60;
  if (Time().game < m_NextUpdateTime) return;
  m_NextUpdateTime = Time().game + seconds;
  Refresh();
}

void UISeasonTimerText::Refresh() {
  const SeasonData& season = m_userData->CurrentSeasonData;
  bool isKnown = season.SeasonId != 0;
  TimeSpan left = season.EndDate - DateTimeHelper::UtcNow();
  seasonTitleLabel->SetText(isKnown ? GetLocalizedValueFormat("LeaderboardSeasonTitle", season.SeasonId) : "");
  if (!isKnown)
    seasonCountdownLabel->SetText("");
  else if (left.ticks < 0)
    seasonCountdownLabel->SetText(GetLocalizedValue("SeasonRestarting_Long"));
  else
    seasonCountdownLabel->SetText(GetLocalizedValueFormat("LeaderboardSeasonEndsIn", SeasonTimeLeftToString(left)));
}
