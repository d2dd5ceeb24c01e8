#include "game/ui/profile/LeaderboardScreen/Rankings.h"

#include "engine/base/Log.h"
#include "game/base/DataKeys.h"

namespace {
constexpr const char* hallOfFame = "HallOfFame";
constexpr int mostPlayers = 100;
}  // namespace

Task<OnlineAnswer<std::vector<LeaderboardEntry>>> Rankings::GetPlayers(RankingKind kind) {
  switch (kind) {
    case RankingKind::Friends: return m_onlineService->GetFriendLeaderboard(FAME_HIDDEN_KEY, mostPlayers);
    case RankingKind::Personal: return m_onlineService->GetPersonalLeaderboard(FAME_HIDDEN_KEY, mostPlayers);
    default: return m_onlineService->GetLeaderboard(FAME_HIDDEN_KEY, 0, mostPlayers);
  }
}

Task<OnlineAnswer<std::vector<HallOfFameEntry>>> Rankings::GetHallOfFame() {
  OnlineAnswer<std::map<std::string, std::string>> answer = co_await m_onlineService->GetTitleData({hallOfFame});
  OnlineAnswer<std::vector<HallOfFameEntry>> seasons;
  seasons.error = answer && !answer.isWhole ? OnlineServiceErrorCode::Unknown : answer.error;
  seasons.message = answer.message;
  auto stored = answer.result.find(hallOfFame);
  seasons.isWhole = stored != answer.result.end();
  if (!seasons.isWhole) co_return seasons;
  if (Findings wrong = ReadJson(stored->second, seasons.result); !wrong.Empty()) {
    seasons.error = OnlineServiceErrorCode::Unknown;
    seasons.message = wrong.Text();
  }
  co_return seasons;
}
