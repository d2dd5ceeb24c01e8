#include "game/ui/home/MatchmakingScreen/Matchmaking_sample.h"

#include "game/contracts/IProfilePictures.h"
#include "game/data/UserData.h"
#include "game/ui/home/Home_sample.h"
#include "game/ui/home/MatchmakingScreen/MatchmakingScreenController.h"

Task<> SampleMatchmaking::Search() {
  co_await Seconds(0.7);
  OnTicketCreationSuccess();
  ClientMatchmakeResponse report;
  report.Status = PlayerMatchmakingStatus::WAITING_FOR_MATCH;
  OnMatchmakeStateChangeEvent(true, report);
  co_await Seconds(3);
  PlayerInfoForClient opponent;
  opponent.DisplayName = "Mirabel";
  opponent.Fame = 1310;
  opponent.IsBot = true;
  report.Status = PlayerMatchmakingStatus::MATCHED;
  report.EnemiesPlayerInfo.push_back(opponent);
  OnMatchmakeStateChangeEvent(true, report);
}

namespace {
void SampleMatch(SampleData& data) {
  SampleHome(data);
  data.Add<SampleMatchmaking>();
  data.Add<ArenaAdmission>();
  data.Add<MatchmakingScreenController>();
  if (!data.Has<ITrainerPortraits>()) data.AddNone<ITrainerPortraits>();
}
void SampleLesson(SampleData& data) {
  SampleMatch(data);
  if (data.isAlone) data.Get<UserData>().tutorialStep = TutorialStep::BATTLE_FINAL_TEST;
}

const ScreenSamples matchmaking{
    {"MatchmakingScreen", SampleMatch},
    {"TutorialMatchmakingScreen", SampleLesson},
};
}  // namespace
