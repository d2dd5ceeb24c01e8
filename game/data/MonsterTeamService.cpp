#include "game/data/MonsterTeamService.h"

#include "engine/base/Log.h"
#include "engine/base/Turns.h"
#include "game/records/player/PlayfabKeys.h"

void MonsterTeamServiceOnline::MarkTeamsDataAsDirty() {
  std::string hash = m_userData->GetPoolConfigHash();
  if (hash == m_userData->knownTeamsHash) return;
  m_userData->knownTeamsHash = std::move(hash);
  m_userData->hasUnsentTeams = true;
}

namespace {
/// Whether sending the teams would overwrite others that the last answer hid.
Task<bool> HidesOtherTeams(Ref<UserData> userData, Ref<IOnlineService> online) {
  if (!userData->areTeamsUncertain) co_return false;
  std::vector<std::string> keys{PlayfabKeys::TEAMS};
  Task<OnlineAnswer<GetUserDataResponse>> asked = online->ClientGetUserData(std::move(keys));
  OnlineAnswer<GetUserDataResponse> stored = co_await asked;
  userData->areTeamsUncertain = !stored || !stored.isWhole || stored.result.Data.contains(PlayfabKeys::TEAMS);
  co_return userData->areTeamsUncertain;
}

/// One at a time, also when the menu has been left and entered meanwhile: of two on their way, the older one could arrive last.
Task<> Upload(Ref<UserData> userData, Ref<IOnlineService> online) {
  static Turns turns;
  std::string player = userData->PlayerId;
  Task<std::shared_ptr<Turns::Turn>> queueing = turns.Take();
  std::shared_ptr<Turns::Turn> turn = co_await queueing;
  Task<bool> asking = HidesOtherTeams(userData, online);
  bool hidesOthers = co_await asking;
  if (hidesOthers) LogWarning("The teams aren't sent: the backend may hold others");
  if (hidesOthers || !userData->hasUnsentTeams || userData->PlayerId != player) co_return;
  std::string sentHash = userData->GetPoolConfigHash();
  std::map<std::string, std::string> teams = userData->GetPoolConfigDictionary();
  userData->lastSentTeams = teams[PlayfabKeys::TEAMS];
  Task<OnlineOutcome> upload = online->ClientUpdateUserData(std::move(teams));
  OnlineOutcome sent = co_await upload;
  if (!sent) {
    LogError("Error uploading pool config");
    co_return;
  }
  LogInfo("Pool config uploaded successfully to backend");
  if (userData->PlayerId != player) co_return;
  userData->teamsOrigin = userData->lastSentTeams;
  if (userData->GetPoolConfigHash() == sentHash) userData->hasUnsentTeams = false;
}
}  // namespace

void MonsterTeamServiceOnline::UploadUserTeams() {
  if (m_userData->hasUnsentTeams) Upload(m_userData, m_onlineService).Forget();
}
